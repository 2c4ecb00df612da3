namespace GameLogic.UI.Kit;

/// <summary>Pages side by side, of which one is seen.</summary>
public class ScrollSnap : UUICenterOnChild
{
    /// <summary>The number of the page that is seen, or comes.</summary>
    public int CurrentPage
    {
        get => centeredObject == null ? 0 : centeredObject.SiblingIndex;
        set => CenterOn(Content!.GetChild(Math.Clamp(value, 0, Content.ChildCount - 1)));
    }
}
