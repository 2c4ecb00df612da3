using System.Numerics;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// Takes what the player types. It listens while it is selected: <see cref="Input.IsTyping"/> is true then.
/// Give it a text in a masked rectangle; what is longer scrolls there.
/// </summary>
public class InputField : Control, IDragHandler, ISubmitHandler
{
    private const double BlinkSeconds = 1.06;
    private const double DoubleTapSeconds = 0.35;
    private const float SecondsToFade = 0.1f;
    private const char Dot = '●';

    private readonly TextEditor _editor = new();
    private string _text = "";
    private InputContent _content;
    private string _before = "";
    private InputMarks? _marks;
    private double _touchedAt;
    private bool _showsCaret;
    private int _listensSince;

    /// <summary>Where the text is seen: without a parent's mask it would reach beyond the field.</summary>
    public Text? TextView { get; set; }

    /// <summary>Seen while the field is empty.</summary>
    public Graphic? Placeholder { get; set; }

    /// <summary>Seen while the player types here.</summary>
    public Graphic? Focus { get; set; }

    public InputLines Lines { get; set; }

    /// <summary>How many characters there can be; 0 for any number.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Raised with the text whenever it has changed, by the player or by code.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Raised with the text when the player presses Return.</summary>
    public Signal<string> Submitted { get; } = new();

    /// <summary>Raised with the text when the field loses the keyboard, for whatever reason.</summary>
    public Signal<string> Ended { get; } = new();

    public InputContent Content
    {
        get => _content;
        set
        {
            _content = value;
            ShowText();
        }
    }

    public string Text
    {
        get => _text;
        set => SetText(value ?? "");
    }

    /// <summary>Whether the player is typing here.</summary>
    public bool IsTyping { get; private set; }

    protected override bool GivesWay => false;

    private bool ShowsCaretNow => (Time.Real - _touchedAt) % BlinkSeconds < BlinkSeconds / 2;

    private bool IsSecret => _content is InputContent.Password or InputContent.Pin;

    /// <summary>Selects the field and lets the player type.</summary>
    public void ActivateInputField()
    {
        Select();
        Listen();
    }

    /// <summary>Stops the typing; the field stays selected.</summary>
    public void DeactivateInputField()
    {
        if (!IsTyping)
        {
            return;
        }
        IsTyping = false;
        Input.IsTyping = false;
        ShowMarks();
        ShowFocus(SecondsToFade);
        Ended.Raise(_text);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        bool wasTyping = IsTyping;
        base.OnPointerDown(e);
        if (!IsPressed)
        {
            return;
        }
        Listen();
        int place = PlaceUnder(e);
        if (wasTyping && Time.Real - _touchedAt < DoubleTapSeconds && !IsSecret)
        {
            _editor.Select(_editor.WordLeft(_editor.Right(place)), _editor.WordRight(place));
        }
        else
        {
            _editor.MoveTo(place);
        }
        _touchedAt = Time.Real;
        ShowMarks();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        Listen();
    }

    public override void OnDeselect()
    {
        DeactivateInputField();
        base.OnDeselect();
    }

    public virtual void OnSubmit() => Listen();

    public virtual void OnDrag(PointerEvent e)
    {
        if (IsPressed)
        {
            _editor.MoveTo(PlaceUnder(e), selects: true);
            ShowMarks();
        }
    }

    protected override void OnEnable()
    {
        if (TextView != null)
        {
            TextView.Wraps = Lines != InputLines.SingleLine;
        }
        _editor.Set(_text);
        ShowText();
        ShowFocus(0f);
    }

    protected override void OnDisable()
    {
        // A field that is destroyed while the player types counts as selected no longer, so nobody would tell it.
        DeactivateInputField();
        base.OnDisable();
    }

    protected override void Update()
    {
        if (!IsTyping)
        {
            return;
        }
        // The Return key that activated the field must not write into its text.
        for (int i = 0; i < Input.Strokes.Count && IsTyping && _listensSince != Time.FrameCount; i++)
        {
            Take(Input.Strokes[i]);
        }
        if (_showsCaret != ShowsCaretNow)
        {
            ShowMarks();
        }
    }

    /// <summary>What a character becomes when it is written at this place of the text; the character 0 when it does not fit there.</summary>
    protected virtual Rune Fit(string text, int at, Rune typed) => InputRules.Fit(_content, text, at, typed);

    private void Listen()
    {
        if (!IsUsable || IsTyping)
        {
            return;
        }
        IsTyping = true;
        Input.IsTyping = true;
        _listensSince = Time.FrameCount;
        _before = _text;
        _touchedAt = Time.Real;
        _editor.Set(_text);
        _editor.MoveTo(_text.Length);
        ShowMarks();
        ShowFocus(SecondsToFade);
    }

    private void Take(Stroke stroke)
    {
        _touchedAt = Time.Real;
        if (stroke.Character.Value != 0)
        {
            Write(stroke.Character.ToString());
            return;
        }
        switch (stroke.Key)
        {
            case Key.Return or Key.KeypadEnter when Lines != InputLines.MultiLineNewline:
                DeactivateInputField();
                // Last, so that whoever hears of it can let the player type on.
                Submitted.Raise(_text);
                return;
            case Key.Return or Key.KeypadEnter:
                Write("\n");
                return;
            case Key.Escape:
                SetText(_before);
                DeactivateInputField();
                return;
            case Key.Tab:
                Neighbour(stroke.Shift ? -1 : 1).ActivateInputField();
                return;
            case Key.Backspace:
                _editor.Delete(stroke.Command ? _editor.WordLeft(_editor.Caret) : _editor.Left(_editor.Caret));
                break;
            case Key.Delete:
                _editor.Delete(stroke.Command ? _editor.WordRight(_editor.Caret) : _editor.Right(_editor.Caret));
                break;
            case Key.A when stroke.Command:
                _editor.Select(0, _text.Length);
                break;
            case Key.C when stroke.Command:
                Copy();
                return;
            case Key.X when stroke.Command && Copy():
                _editor.Insert("");
                break;
            case Key.V when stroke.Command:
                // Whoever copies a whole line of a text often takes its end along.
                Write(Lines == InputLines.SingleLine ? App.Host.Clipboard.TrimEnd('\r', '\n') : App.Host.Clipboard);
                return;
            default:
                _editor.MoveTo(Way(stroke), selects: stroke.Shift || !IsArrow(stroke.Key));
                break;
        }
        Accept();
    }

    /// <summary>The next field (1) or the one before (-1) on the same panel, round and round.</summary>
    private InputField Neighbour(int step)
    {
        Canvas? panel = GetComponentInParent<Canvas>();
        List<InputField> fields = panel == null ? [this] : panel.SceneObject.GetComponentsInChildren<InputField>();
        fields.RemoveAll(static field => !field.IsUsable);
        return fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count];
    }

    private static bool IsArrow(Key key) => key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Home or Key.End;

    /// <summary>Where the caret goes with this key.</summary>
    private int Way(Stroke stroke)
    {
        int caret = _editor.Caret;
        bool leavesSelection = _editor.Start != _editor.End && !stroke.Shift;
        return stroke.Key switch
        {
            Key.Left when leavesSelection => _editor.Start,
            Key.Right when leavesSelection => _editor.End,
            Key.Left => stroke.Command ? _editor.WordLeft(caret) : _editor.Left(caret),
            Key.Right => stroke.Command ? _editor.WordRight(caret) : _editor.Right(caret),
            Key.Up => LineAway(1f),
            Key.Down => LineAway(-1f),
            Key.Home => Lines == InputLines.SingleLine || stroke.Command ? 0 : LineEnd(float.MinValue),
            Key.End => Lines == InputLines.SingleLine || stroke.Command ? _text.Length : LineEnd(float.MaxValue),
            _ => caret,
        };
    }

    /// <summary>The place above (1) or below (-1) the caret; from the outer lines on, the text's beginning or end.</summary>
    private int LineAway(float lines)
    {
        if (TextView == null)
        {
            return _editor.Caret;
        }
        Rect caret = TextView.CaretAt(_editor.Caret);
        int place = TextView.IndexAt(caret.Center + new Vector2(0f, lines * caret.Height));
        return TextView.CaretAt(place).Y != caret.Y ? place : lines > 0f ? 0 : _text.Length;
    }

    private int LineEnd(float x) => TextView == null ? _editor.Caret : TextView.IndexAt(TextView.CaretAt(_editor.Caret).Center with { X = x });

    private bool Copy()
    {
        if (IsSecret || _editor.Start == _editor.End)
        {
            return false;
        }
        App.Host.Clipboard = _editor.Selected;
        return true;
    }

    /// <summary>Writes what fits of a text over the selection.</summary>
    private void Write(string text)
    {
        _editor.Insert("");
        foreach (Rune rune in text.EnumerateRunes())
        {
            Rune typed = rune.Value is '\t' || (rune.Value is '\n' && Lines != InputLines.MultiLineNewline) ? new Rune(' ') : rune;
            if (Rune.IsControl(typed) && typed.Value != '\n')
            {
                continue;
            }
            typed = Fit(_editor.Text, _editor.Caret, typed);
            if (typed.Value != 0 && (CharacterLimit <= 0 || _editor.Text.Length + typed.Utf16SequenceLength <= CharacterLimit))
            {
                _editor.Insert(typed.ToString());
            }
        }
        Accept();
    }

    private void SetText(string text)
    {
        if (CharacterLimit > 0 && text.Length > CharacterLimit)
        {
            // Characters beyond the basic plane, such as emoji, take two places.
            text = text[..(char.IsLowSurrogate(text[CharacterLimit]) ? CharacterLimit - 1 : CharacterLimit)];
        }
        _editor.Set(text);
        Accept();
    }

    /// <summary>Takes over what the editor made of the text.</summary>
    private void Accept()
    {
        bool isNew = _text != _editor.Text;
        _text = _editor.Text;
        if (isNew)
        {
            ShowText();
            Changed.Raise(_text);
        }
        ShowMarks();
    }

    private void ShowText()
    {
        if (TextView != null)
        {
            TextView.Content = IsSecret ? new string(Dot, _text.Length) : _text;
        }
        if (Placeholder != null)
        {
            Placeholder.Enabled = _text.Length == 0;
        }
    }

    private void ShowFocus(float seconds)
    {
        if (Focus != null)
        {
            Focus.Fade(IsTyping ? 1f : 0f, seconds);
        }
    }

    /// <summary>Shows caret and selection. A field that nobody has typed in yet has none.</summary>
    private void ShowMarks()
    {
        if (_marks == null && IsTyping && TextView != null)
        {
            _marks = InputMarks.AddTo(TextView);
        }
        _showsCaret = ShowsCaretNow;
        if (_marks != null && IsTyping)
        {
            _marks.Show(_editor, _showsCaret);
        }
        else if (_marks != null)
        {
            _marks.Hide();
        }
    }

    private int PlaceUnder(PointerEvent e) =>
        TextView != null && CanvasSpace.ScreenToLocal(TextView.Transform, e.Position, out Vector2 point) ? TextView.IndexAt(point) : _text.Length;
}
