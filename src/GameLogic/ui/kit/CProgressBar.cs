namespace GameLogic.UI.Kit;

public class CProgressBar : ProgressBar
{
    /// <summary>From 0 to 1; a change slides.</summary>
    public float value
    {
        get => Value;
        set => Value = value;
    }
}
