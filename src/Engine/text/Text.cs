using System.Numerics;

namespace Velmora.Engine;

/// <summary>What happens to a text that is larger than its rectangle.</summary>
public enum TextFit
{
    /// <summary>It reaches beyond.</summary>
    Overflow,

    /// <summary>It becomes smaller, down to <see cref="Text.SmallestSize"/>.</summary>
    Shrink,

    /// <summary>Dots stand for what has no room.</summary>
    Dots,
}

/// <summary>Shows a text in the game's font. It can be measured at any time, with or without a window.</summary>
public class Text : Graphic, ILayoutMeasured
{
    private readonly TextArrangement _arrangement;
    private string _content = "";
    private float _fontSize = 34f;
    private bool _isBold;
    private Align _alignment = Align.Left;
    private float _lineSpacing = 1f;
    private bool _wraps = true;
    private TextFit _fit;
    private float _smallestSize = 20f;
    private Color _outlineColor = Color.Black;
    private float _outlineWidth;
    private Color _shadowColor = Color.Black.WithAlpha(0.5f);
    private Vector2 _shadowOffset;

    public Text() => _arrangement = new TextArrangement(this);

    /// <summary>What is written.</summary>
    public string Content
    {
        get => _content;
        set => SetShape(ref _content, value ?? "");
    }

    /// <summary>The height of the letters in units of the canvas.</summary>
    public float FontSize
    {
        get => _fontSize;
        set => SetShape(ref _fontSize, value);
    }

    public bool IsBold
    {
        get => _isBold;
        set => SetShape(ref _isBold, value);
    }

    public Align Alignment
    {
        get => _alignment;
        set => Set(ref _alignment, value);
    }

    /// <summary>The distance between lines; 1 is the font's own.</summary>
    public float LineSpacing
    {
        get => _lineSpacing;
        set => Set(ref _lineSpacing, value);
    }

    /// <summary>Whether lines end where the rectangle does.</summary>
    public bool Wraps
    {
        get => _wraps;
        set => Set(ref _wraps, value);
    }

    public TextFit Fit
    {
        get => _fit;
        set => Set(ref _fit, value);
    }

    /// <summary>How small the font may become to fit.</summary>
    public float SmallestSize
    {
        get => _smallestSize;
        set => Set(ref _smallestSize, value);
    }

    public Color OutlineColor
    {
        get => _outlineColor;
        set => Set(ref _outlineColor, value);
    }

    /// <summary>How far the outline reaches around the letters; 0 for none.</summary>
    public float OutlineWidth
    {
        get => _outlineWidth;
        set => Set(ref _outlineWidth, value);
    }

    public Color ShadowColor
    {
        get => _shadowColor;
        set => Set(ref _shadowColor, value);
    }

    /// <summary>Where the shadow falls; zero for none.</summary>
    public Vector2 ShadowOffset
    {
        get => _shadowOffset;
        set => Set(ref _shadowOffset, value);
    }

    /// <summary>How wide the text is when only its own line feeds end lines.</summary>
    public float PreferredWidth => _arrangement.PreferredWidth;

    /// <summary>How high the text is within the present width.</summary>
    public float PreferredHeight => _arrangement.PreferredHeight;

    public LayoutLength Measure(int axis) => new(0f, axis == 0 ? PreferredWidth : PreferredHeight);

    /// <summary>The character before which a caret would stand after a touch at this point of the element's space.</summary>
    public int IndexAt(Vector2 point) => _arrangement.IndexAt(point);

    /// <summary>Where a caret before this character stands in the element's space; its width is 0.</summary>
    public Rect CaretAt(int index) => _arrangement.CaretAt(index);

    protected internal override void Paint(CanvasPen pen) => _arrangement.Paint(pen);

    /// <summary>Fills in the runs and links and returns what is shown.</summary>
    internal virtual string Read(TextStyle plain, List<TextRun> runs, List<string> links)
    {
        runs.Add(new TextRun(0, plain));
        return _content;
    }

    internal string? LinkUnder(Vector2 point) => _arrangement.LinkAt(point);

    private void SetShape<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _arrangement.Forget();
            Repaint();
        }
    }
}
