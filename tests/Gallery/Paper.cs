using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>An empty canvas to put things on, from the upper left corner downward, with a caption for each.</summary>
internal sealed class Paper
{
    public const string Sand = "#EFE3C8", Dim = "#9FB0B2", Ink = "#10222B", Brass = "#C79A4B", Teal = "#1D3A45", Blue = "#4FA3E0", Clay = "#B5482F";

    private const float Margin = 36f;

    private readonly RectTransform _root;
    private float _used = Margin;

    public Paper()
    {
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.CullingMask, camera.Background) = (Layers.Mask("UI"), Color.Hex(Ink));
        _root = new SceneObject("paper", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler), typeof(Raycaster)) { Layer = Layers.UI }.RectTransform;
    }

    /// <summary>Room for something as wide as the paper, below everything else.</summary>
    public RectTransform Row(float height, string caption = "")
    {
        if (caption != "")
        {
            Text text = Add<Text>(_root, Margin, _used, 1080f - 2f * Margin, 40f);
            (text.Content, text.FontSize, text.Color) = (caption, 28f, Color.Hex(Dim));
            _used += 44f;
        }
        RectTransform row = Add<CanvasGroup>(_root, Margin, _used, 1080f - 2f * Margin, height).GetComponent<RectTransform>()!;
        _used += height + 20f;
        return row;
    }

    /// <summary>Elements written as in a template, on the whole paper.</summary>
    public SceneObject Put(string elements)
    {
        AssetFile file = new("Paper", ".xml", System.Text.Encoding.UTF8.GetBytes($"<Object rect=\"fill\" layer=\"UI\">{elements}</Object>"));
        return SceneObject.Instantiate(TemplateBuilder.Build(Element.Read(file)), _root);
    }

    /// <summary>An element at a distance from its parent's upper left corner.</summary>
    public static T Add<T>(Transform parent, float left, float top, float width, float height) where T : Component
    {
        SceneObject thing = new(typeof(T).Name, typeof(RectTransform), typeof(T)) { Layer = Layers.UI };
        thing.Transform.SetParent(parent, keepWorld: false);
        RectTransform rect = thing.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0f, 1f);
        rect.Size = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(left + width / 2f, -top - height / 2f);
        return thing.GetComponent<T>()!;
    }

    public static Image Box(Transform parent, float left, float top, float width, float height, string color, Sprite? sprite = null)
    {
        Image image = Add<Image>(parent, left, top, width, height);
        (image.Color, image.Sprite) = (Color.Hex(color), sprite);
        return image;
    }

    public static T Write<T>(Transform parent, float left, float top, float width, float height, string content, float size = 34f, string color = Sand) where T : Text
    {
        T text = Add<T>(parent, left, top, width, height);
        (text.Content, text.FontSize, text.Color) = (content, size, Color.Hex(color));
        return text;
    }

    /// <summary>A sprite whose colour at each pixel follows from the distance to a rounded square, negative inside.</summary>
    public static Sprite Round(int size, float radius, float border, Func<float, Color> color)
    {
        Texture texture = new(size, size);
        for (int i = 0; i < size * size; i++)
        {
            Vector2 fromCorner = Vector2.Abs(new Vector2(i % size + 0.5f, i / size + 0.5f) - new Vector2(size / 2f)) - new Vector2(size / 2f - radius - 1f);
            float distance = Vector2.Max(fromCorner, Vector2.Zero).Length() + MathF.Min(MathF.Max(fromCorner.X, fromCorner.Y), 0f) - radius;
            Color at = color(distance);
            float alpha = at.A * Maths.Clamp01(0.5f - distance);
            BitConverter.TryWriteBytes(texture.Pixels.AsSpan(i * 4), new Color(at.R * alpha, at.G * alpha, at.B * alpha, alpha).Packed);
        }
        return new Sprite(texture, new Rect(0f, 0f, size, size), new Vector4(border));
    }
}
