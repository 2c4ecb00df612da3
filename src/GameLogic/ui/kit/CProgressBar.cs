namespace GameLogic.UI.Kit;

public class CProgressBar : ProgressBar
{
    /// <summary>From 0 to 1; changes are animated.</summary>
    public float value
    {
        get => Value;
        set => Value = value;
    }
}
