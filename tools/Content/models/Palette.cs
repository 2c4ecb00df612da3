using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Colours by name: those that all models share, and over them those that one description gives names of its own.</summary>
internal sealed class Palette
{
    public const string Source = "models/Palette.xml";

    // In the palette's texture each colour has a field that is lighter at its top.
    private const int Columns = 16, Field = 8;
    private const float Lighter = 1.12f, Darker = 0.78f;

    private readonly OrderedDictionary<string, Color> _colors = [];
    private readonly Palette? _below;

    private Palette(Palette? below) => _below = below;

    /// <summary>The palette that all models share.</summary>
    public static Palette Open(Work work)
    {
        Palette palette = new(null);
        if (work.Has(Source) && Node.Open(Source, work) is { } node)
        {
            foreach (string name in node.Unread.ToArray())
            {
                palette._colors[name] = node.Read<Color>(name, default);
            }
        }
        return palette;
    }

    /// <summary>A palette in which the element's attributes name further colours; where a description is used, its own attributes of these names win.</summary>
    public Palette With(Node names, Node? use = null)
    {
        Palette own = new(this);
        foreach (string name in names.Unread.ToArray())
        {
            own._colors[name] = Read(use is not null && use.Has(name) ? use : names, name);
        }
        return own;
    }

    /// <summary>The colour that an attribute names, or gives as "#C79A4B".</summary>
    public Color Read(Node node, string attribute)
    {
        string text = node.Read(attribute, "");
        if (Find(text) is { } color || Color.TryParse(text, out color))
        {
            return color;
        }
        node.Report($"There is no colour '{text}'.");
        return Color.White;
    }

    /// <summary>The number of the shared colour that is most like this one.</summary>
    public int Nearest(uint packed)
    {
        Vector3 wanted = Part(packed);
        return Shared._colors.Values.Index().MinBy(color => Vector3.DistanceSquared(Part(color.Item.Packed), wanted)).Index;

        static Vector3 Part(uint packed) => new(packed & 0xFF, packed >> 8 & 0xFF, packed >> 16 & 0xFF);
    }

    /// <summary>Where the colour lies in the texture for each corner of a cube, in the order in which bursts count them.</summary>
    public Vector2[] CubeUv(int number)
    {
        bool[] isUpper = [false, true, true, false, true, false, true, false];
        Vector2 size = new(Columns * Field, Shared.Rows * Field), corner = new Vector2(number % Columns, number / Columns) * Field;
        return [.. isUpper.Select(upper => (corner + new Vector2(Field / 2f, upper ? 1f : Field - 1f)) / size)];
    }

    /// <summary>The texture as a PNG file.</summary>
    public byte[] Paint()
    {
        using SKBitmap texture = new(new SKImageInfo(Columns * Field, Rows * Field, SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach ((int number, Color color) in _colors.Values.Index())
        {
            for (int row = 0; row < Field; row++)
            {
                float light = float.Lerp(Lighter, Darker, row / (Field - 1f));
                uint packed = (color * new Color(light, light, light)).Packed;
                for (int column = 0; column < Field; column++)
                {
                    texture.SetPixel(number % Columns * Field + column, number / Columns * Field + row, new SKColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16)));
                }
            }
        }
        using SKData png = texture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private Palette Shared => _below is null ? this : _below.Shared;

    private int Rows => (_colors.Count + Columns - 1) / Columns;

    private Color? Find(string name) => _colors.TryGetValue(name, out Color color) ? color : _below?.Find(name);
}
