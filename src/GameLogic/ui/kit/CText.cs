namespace GameLogic.UI.Kit;

/// <summary>A plain text.</summary>
public class CText : Text
{
    public string text
    {
        get => Content;
        set => Content = value;
    }
}
