using System.Numerics;

namespace Velmora.Engine;

/// <summary>A text with tags for bold, underline, colour, size, links and pieces that stay on one line, see <see cref="Markup"/>.</summary>
public class RichText : Text, IClickHandler
{
    private static readonly Markup s_markup = new();

    /// <summary>Raised with the value of a link that was tapped.</summary>
    public Signal<string> LinkClicked { get; } = new();

    /// <summary>Writes a text, such as a player's, so that nothing in it is a tag.</summary>
    public static string Escape(string text) => Markup.Escape(text);

    /// <summary>The value of the link at this point of the element's space, or null.</summary>
    public string? LinkAt(Vector2 point) => LinkUnder(point);

    /// <summary>Taps beside the links go to the element below the text.</summary>
    public bool TakesClick(PointerEvent e) => LinkUnder(e) is not null;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary && LinkUnder(e) is { } link)
        {
            LinkClicked.Raise(link);
        }
    }

    internal override string Read(TextStyle plain, List<TextRun> runs, List<string> links) => s_markup.Read(Content, plain, runs, links);

    private string? LinkUnder(PointerEvent e) => CanvasSpace.ScreenToLocal(Transform, e.Position, out Vector2 point) ? LinkUnder(point) : null;
}
