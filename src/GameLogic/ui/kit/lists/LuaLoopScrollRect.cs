namespace GameLogic.UI.Kit;

/// <summary>A list whose cells are written in a script.</summary>
public abstract class LuaLoopScrollRect(int axis) : LoopScrollRect(axis)
{
    /// <summary>The script of the cells.</summary>
    public string LuaName { get; set; } = "";

    protected override bool HasCellClass => LuaName != "";

    public void SetCellClass(string luaName) => LuaName = luaName;

    protected override SharpScrollCell? MakeCell(SceneObject row) => XLuaManager.Ins.CreateScrollCell(LuaName, row);
}

/// <summary>Its items stand below each other.</summary>
public class LuaLoopVerticalRect() : LuaLoopScrollRect(axis: 1);

/// <summary>Its items stand side by side.</summary>
public class LuaLoopHorizontalRect() : LuaLoopScrollRect(axis: 0);
