namespace GameLogic.UI.Kit;

/// <summary>A text with tags, whose links can be tapped. What its template writes may be the key of a text in the player's language.</summary>
public class CTextMesh : RichText
{
    public string text
    {
        get => Content;
        set => Content = value;
    }

    public void SetText(string content) => Content = content;

    protected override void OnCopied(Component original) => Content = TextManager.Ins.GetUIString(Content);
}
