namespace GameLogic.UI.Kit;

/// <summary>A plain text. What its template writes may be the key of a text in the player's language.</summary>
public class CText : Text
{
    public string text
    {
        get => Content;
        set => Content = value;
    }

    protected override void OnCopied(Component original) => Content = TextManager.Ins.GetUIString(Content);
}
