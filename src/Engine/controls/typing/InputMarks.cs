using System.Numerics;

namespace Velmora.Engine;

/// <summary>The caret of a field, or its selection. It stands on the field's text, shares its space and keeps the caret in view.</summary>
internal sealed class InputMarks : Graphic
{
    private const float CaretWidth = 4f;
    private const float Faintness = 0.35f;

    private Text _text = null!;
    private Vector2 _home;
    private (int Start, int End) _selection;
    private bool _showsCaret;

    /// <summary>New marks on a text that is not scrolled.</summary>
    public static InputMarks AddTo(Text text)
    {
        SceneObject made = new("Caret", typeof(RectTransform), typeof(InputMarks)) { Layer = text.SceneObject.Layer };
        made.Transform.SetParent(text.Transform, keepWorld: false);
        made.RectTransform.Pivot = text.RectTransform.Pivot;
        made.RectTransform.SetInsets(0f, 0f, 0f, 0f);
        InputMarks marks = made.GetComponent<InputMarks>()!;
        (marks._text, marks._home, marks.Color, marks.IsRaycastTarget) = (text, text.RectTransform.AnchoredPosition, text.Color, false);
        return marks;
    }

    /// <summary>Shows where the editor's caret and selection are.</summary>
    public void Show(TextEditor editor, bool showsCaret)
    {
        Set(ref _selection, (editor.Start, editor.End));
        Set(ref _showsCaret, showsCaret);
        RectTransform text = _text.RectTransform;
        Rect view = ((RectTransform)text.Parent!).Rect, caret = _text.CaretAt(editor.Caret);
        Vector2 place = new(text.LocalPosition.X, text.LocalPosition.Y);
        Vector2 scrolled = text.AnchoredPosition
            + Vector2.Max(view.Min - place - caret.Min, Vector2.Zero)
            + Vector2.Min(view.Max - place - caret.Max, Vector2.Zero);
        // Scroll no further than the text reaches.
        Vector2 most = Vector2.Max(new Vector2(_text.PreferredWidth, _text.PreferredHeight) - view.Size, Vector2.Zero);
        text.AnchoredPosition = new Vector2(MathF.Max(scrolled.X, _home.X - most.X), MathF.Min(scrolled.Y, _home.Y + most.Y));
    }

    /// <summary>Shows nothing, and the text from its beginning.</summary>
    public void Hide()
    {
        Set(ref _selection, default);
        Set(ref _showsCaret, false);
        _text.RectTransform.AnchoredPosition = _home;
    }

    protected internal override void Paint(CanvasPen pen)
    {
        (int start, int end) = _selection;
        pen.Begin(null);
        if (start == end)
        {
            if (_showsCaret)
            {
                Rect caret = _text.CaretAt(start);
                pen.Quad(caret with { X = caret.X - CaretWidth / 2f, Width = CaretWidth }, default, Color);
            }
            return;
        }
        // One box for each line that the selection touches, to the end of the line where it goes on in the next.
        Rect box = _text.CaretAt(start);
        for (int at = start + 1; at <= end; at++)
        {
            Rect next = _text.CaretAt(at);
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
