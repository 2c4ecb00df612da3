namespace GameLogic.UI.Kit;

/// <summary>A text with tags, whose links can be tapped.</summary>
public class CTextMesh : RichText
{
    public string text
    {
        get => Content;
        set => Content = value;
    }

    public void SetText(string content) => Content = content;
}
