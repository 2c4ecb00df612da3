using System.Numerics;

namespace GameLogic.UI;

/// <summary>
/// A stick for the thumb. Wherever the finger comes down on it is its middle; from there it is pushed, and moves whoever
/// asks for <see cref="Input.Axis"/>.
/// </summary>
[NoHotPatch]
public class Joystick : Component, IDragHandler
{
    /// <summary>Dead zone, as a share of the stick's range.</summary>
    private const float DEAD_SHARE = 0.1f;

    private static readonly List<Joystick> s_all = [];

    private int m_finger = -1;
    private Vector2 m_start;
    private Vector2 m_offset;

    /// <summary>The part that follows the finger.</summary>
    public RectTransform? Thumb { get; set; }

    /// <summary>Raised when the stick is moved out of its middle.</summary>
    public Signal MoveStarted { get; } = new();

    /// <summary>Raised when the stick is back in its middle or released, with its last distance from the middle.</summary>
    public Signal<Vector2> MoveEnded { get; } = new();

    public Signal Touched { get; } = new();

    /// <summary>Comes after the end of a move.</summary>
    public Signal Released { get; } = new();

    /// <summary>Half the stick's width, which is as far as it goes.</summary>
    protected float Reach => ((RectTransform)Transform).Size.X / 2f;

    /// <summary>The stick with this name, switched on or not; null when there is none.</summary>
    public static Joystick? Find(string name) => s_all.Find(stick => stick.Name == name);

    // From here on the stick follows the touch itself, which need not move enough for a drag.
    void IDragHandler.OnDragPossible(PointerEvent e)
    {
        if (m_finger < 0 && e.Button == PointerButton.Primary && CanvasSpace.ScreenToLocal(Transform, e.Position, out m_start))
        {
            m_finger = e.PointerId;
            Touched.Raise();
        }
    }

    protected override void Awake() => s_all.Add(this);

    protected override void OnDestroy() => s_all.Remove(this);

    protected override void OnDisable() => LetGo();

    protected override void Update()
    {
        if (m_finger < 0)
        {
            return;
        }
        foreach (Touch touch in Input.Touches)
        {
            if (touch.Id == m_finger && !touch.IsOver)
            {
                Follow(touch.Position);
                return;
            }
        }
        LetGo();
    }

    private void Follow(Vector2 position)
    {
        if (!CanvasSpace.ScreenToLocal(Transform, position, out Vector2 point))
        {
            return;
        }
        Vector2 offset = point - m_start;
        float way = offset.Length();
        offset = way < Reach * DEAD_SHARE ? Vector2.Zero : way > Reach ? offset * (Reach / way) : offset;
        if (m_offset == Vector2.Zero && offset != Vector2.Zero)
        {
            MoveStarted.Raise();
        }
        else if (m_offset != Vector2.Zero && offset == Vector2.Zero)
        {
            MoveEnded.Raise(offset);
        }
        Push(offset);
    }

    private void LetGo()
    {
        if (m_finger < 0)
        {
            return;
        }
        m_finger = -1;
        Vector2 last = m_offset;
        Push(Vector2.Zero);
        if (last != Vector2.Zero)
        {
            MoveEnded.Raise(last);
        }
        Released.Raise();
    }

    private void Push(Vector2 offset)
    {
        m_offset = offset;
        Input.Stick = offset / Reach;
        if (Thumb != null)
        {
            Thumb.AnchoredPosition = offset;
        }
    }
}
