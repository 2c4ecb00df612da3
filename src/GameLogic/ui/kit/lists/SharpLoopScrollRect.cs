namespace GameLogic.UI.Kit;

/// <summary>A list whose cells are classes of the game.</summary>
public abstract class SharpLoopScrollRect(int axis) : LoopScrollRect(axis)
{
    protected Type? m_type;

    protected override bool HasCellClass => m_type is not null;

    /// <summary>Says which cells show the items; comes before the first items.</summary>
    public void SetCellClass<T>() where T : SharpScrollCell => m_type = typeof(T);

    protected override SharpScrollCell MakeCell(SceneObject row) => (SharpScrollCell)row.AddComponent(m_type!);
}

/// <summary>Its items stand below each other.</summary>
public class SharpLoopVerticalRect() : SharpLoopScrollRect(axis: 1);

/// <summary>Its items stand side by side.</summary>
public class SharpLoopHorizontalRect() : SharpLoopScrollRect(axis: 0);
