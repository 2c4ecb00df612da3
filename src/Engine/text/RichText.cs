using System.Numerics;

namespace Velmora.Engine;

/// <summary>A text with tags for bold, underline, colour, size, links and pieces that stay on one line, see <see cref="Markup"/>.</summary>
public class RichText : Text
{
    private static readonly Markup s_markup = new();

    /// <summary>The value of the link at this point of the element's space, or null.</summary>
    public string? LinkAt(Vector2 point) => LinkUnder(point);

    internal override string Read(TextStyle plain, List<TextRun> runs, List<string> links) => s_markup.Read(Content, plain, runs, links);
}
