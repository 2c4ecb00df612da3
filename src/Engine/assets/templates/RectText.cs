using System.Numerics;
using System.Text.RegularExpressions;

namespace Velmora.Engine;

/// <summary>
/// The place of an element in its parent as templates write it: "top-right 96x96 in 24 at 0,-8" is anchored to the upper
/// right corner of what a margin of 24 leaves of the parent, is 96 wide and high, and shifted down by 8 at the end.
/// </summary>
internal static partial class RectText
{
    public static void Apply(string text, RectTransform rect)
    {
        Match match = Pattern().Match(text);
        if (!match.Success)
        {
            throw new FormatException($"'{text}' is no place like 'fill' or 'top-right 96x96 in 24 at 0,-8'.");
        }
        Vector2 anchor = match.Groups["anchor"].Success ? ParsePoint(match.Groups["anchor"].Value) : new Vector2(0.5f);
        Vector2 shift = match.Groups["at"].Success ? (Vector2)ValueText.Parse(match.Groups["at"].Value, typeof(Vector2)) : default;
        Vector4 margin = match.Groups["in"].Success ? ValueText.ParseMargin(match.Groups["in"].Value) : default;

        Span across = Place(match.Groups["width"], anchor.X, margin.X, margin.Z);
        Span up = Place(match.Groups["height"], anchor.Y, margin.Y, margin.W);
        rect.AnchorMin = new Vector2(across.LowShare, up.LowShare);
        rect.AnchorMax = new Vector2(across.HighShare, up.HighShare);
        Vector2 low = new(across.Low, up.Low), high = new(across.High, up.High);
        rect.SizeDelta = high - low;
        rect.AnchoredPosition = low + rect.SizeDelta * rect.Pivot + shift;
    }

    /// <summary>A point of a rectangle: "center", "top", "bottom-left", or shares like "0.5,1".</summary>
    public static Vector2 ParsePoint(string text)
    {
        Vector2 point = new(0.5f);
        foreach (string word in text.Split('-'))
        {
            switch (word)
            {
                case "left": point.X = 0f; break;
                case "right": point.X = 1f; break;
                case "bottom": point.Y = 0f; break;
                case "top": point.Y = 1f; break;
                case "center": break;
                default: return char.IsLetter(text[0]) ? throw new FormatException($"'{text}' is no side or corner.") : (Vector2)ValueText.Parse(text, typeof(Vector2));
            }
        }
        return point;
    }

    // One axis: where both ends lie, each as a share of the parent and units beyond it.
    private readonly record struct Span(float LowShare, float HighShare, float Low, float High);

    // What remains of the parent after the margins is P - before - after. The element is share * that + units long, and
    // the anchor, 0 to 1, says how much of the rest lies before it.
    private static Span Place(Group length, float anchor, float before, float after)
    {
        (float share, float units) = length.Success ? ParseLength(length.Value) : (1f, 0f);
        float lowShare = anchor * (1f - share);
        float low = before - anchor * ((1f - share) * (before + after) + units);
        return new Span(lowShare, lowShare + share, low, low + units - share * (before + after));
    }

    private static (float Share, float Units) ParseLength(string text)
    {
        if (text == "*")
        {
            return (1f, 0f);
        }
        int percent = text.IndexOf('%');
        string units = text[(percent + 1)..];
        return (percent < 0 ? 0f : Number(text[..percent]) / 100f, units == "" ? 0f : Number(units));

        static float Number(string number) => (float)ValueText.Parse(number, typeof(float));
    }

    [GeneratedRegex(@"^((?<anchor>[a-z-]+) )?(fill|(?<width>[^ x]+)x(?<height>[^ x]+))( in (?<in>[^ ]+))?( at (?<at>[^ ]+))?$")]
    private static partial Regex Pattern();
}
