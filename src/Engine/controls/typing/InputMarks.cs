namespace Velmora.Engine;

/// <summary>The caret of a field, or its selection. It stands on the field's text and shares its space.</summary>
internal sealed class InputMarks : Graphic
{
    private const float CaretWidth = 4f;
    private const float Faintness = 0.35f;

    private (int Start, int End) _selection;
    private bool _showsCaret;

    public Text Text { get; set; } = null!;

    public (int Start, int End) Selection
    {
        get => _selection;
        set => Set(ref _selection, value);
    }

    public bool ShowsCaret
    {
        get => _showsCaret;
        set => Set(ref _showsCaret, value);
    }

    protected internal override void Paint(CanvasPen pen)
    {
        (int start, int end) = _selection;
        pen.Begin(null);
        if (start == end)
        {
            if (_showsCaret)
            {
                Rect caret = Text.CaretAt(start);
                pen.Quad(caret with { X = caret.X - CaretWidth / 2f, Width = CaretWidth }, default, Color);
            }
            return;
        }
        // One box for each line that the selection touches, to the end of the line where it goes on in the next.
        Rect box = Text.CaretAt(start);
        for (int at = start + 1; at <= end; at++)
        {
            Rect next = Text.CaretAt(at);
            if (next.Y != box.Y)
            {
                pen.Quad(box with { Width = RectTransform.Rect.XMax - box.X }, default, Color.WithAlpha(Faintness));
                box = next;
            }
            box.Width = next.X - box.X;
        }
        pen.Quad(box, default, Color.WithAlpha(Faintness));
    }
}
