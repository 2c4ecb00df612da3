namespace Velmora.Engine;

/// <summary>How some characters of a text look.</summary>
internal record struct TextStyle(float Size, bool IsBold)
{
    /// <summary>A colour of its own; null for the text's.</summary>
    public Color? Color { get; set; }

    public bool IsUnderlined { get; set; }

    /// <summary>Whether lines must not end inside.</summary>
    public bool StaysTogether { get; set; }

    /// <summary>The picture that stands here in place of a character, or null.</summary>
    public Sprite? Picture { get; set; }

    /// <summary>The number of the link that the characters belong to, or -1.</summary>
    public int Link { get; set; } = -1;
}

/// <summary>The style that holds from a character on.</summary>
internal record struct TextRun(int Start, TextStyle Style);
