using System.Numerics;

namespace GameLogic.UI;

/// <summary>The stick that moves the hero. It also tells a rest, a click and a quick flick to its edge apart.</summary>
public class TouchJoystick : Joystick
{
    public float TeleportSpeed = 1000f;
    public TouchThumb? touchThumb;

    private TouchState m_touchState = null!;

    public TouchState touchState => m_touchState;

    /// <summary>Whether the finger has rested on the stick for a while.</summary>
    public bool isTouchDown => m_touchState.isTouchPress;

    protected override void Awake()
    {
        base.Awake();
        m_touchState = new TouchState(Reach);
    }

    protected override void OnEnable()
    {
        MoveStarted.Add(TouchMoveStart);
        MoveEnded.Add(TouchMoveEnd);
        Touched.Add(TouchDownHandler);
        Released.Add(TouchUpHandler);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        MoveStarted.Remove(TouchMoveStart);
        MoveEnded.Remove(TouchMoveEnd);
        Touched.Remove(TouchDownHandler);
        Released.Remove(TouchUpHandler);
    }

    protected override void Update()
    {
        base.Update();
        m_touchState.Update();
    }

    private void TouchDownHandler()
    {
        m_touchState.StartTime();
        m_touchState.StartClick();
    }

    private void TouchMoveStart()
    {
        m_touchState.StartMove();
        m_touchState.StartTeleport();
    }

    private void TouchMoveEnd(Vector2 offset)
    {
        m_touchState.EndMove();
        m_touchState.EndTeleport(offset);
    }

    private void TouchUpHandler()
    {
        m_touchState.EndTime();
        m_touchState.EndClick();
    }

    /// <summary>What the finger has done on the stick so far, by real time.</summary>
    public class TouchState(float backgroundHalfSize)
    {
        private const float TOUCH_TIMER = 0.5f;
        private const float CLICK_TIMER = 0.2f;
        private const float TELEPORT_TIMER = 0.2f;

        /// <summary>Tolerance for rounding at the edge.</summary>
        private const float TOLERANCE = 0.01f;

        private bool m_isMoving;
        private bool m_isTouch;
        private bool m_isTiming;
        private double m_currentTime = double.MaxValue;
        private double m_currentClickTime;
        private double m_currentTeleportTime;

        /// <summary>The finger was lifted soon after it came.</summary>
        public Signal onTouchClick { get; } = new();

        /// <summary>Raised when the stick was flicked to its edge and released, with the direction as a unit vector.</summary>
        public Signal<Vector2> onTeleportEvent { get; } = new();

        public bool isTouchPress => m_isTouch && !m_isMoving;

        /// <summary>Begins to measure how long the finger rests.</summary>
        public void StartTime() => (m_isTiming, m_currentTime) = (true, Time.Real);

        public void EndTime() => (m_isTouch, m_isTiming, m_currentTime) = (false, false, double.MaxValue);

        public void StartClick() => m_currentClickTime = Time.Real;

        public void EndClick()
        {
            if (Time.Real - m_currentClickTime < CLICK_TIMER)
            {
                onTouchClick.Raise();
            }
        }

        public void StartMove()
        {
            EndTime();
            m_isMoving = true;
        }

        /// <summary>A finger that rests after a move is measured anew.</summary>
        public void EndMove()
        {
            StartTime();
            m_isMoving = false;
        }

        public void StartTeleport() => m_currentTeleportTime = Time.Real;

        public void EndTeleport(Vector2 offset)
        {
            if (offset.Length() >= backgroundHalfSize - TOLERANCE && Time.Real - m_currentTeleportTime < TELEPORT_TIMER)
            {
                onTeleportEvent.Raise(Maths.Normalize(offset));
            }
        }

        /// <summary>Notices that the finger has rested long enough; once a frame.</summary>
        public void Update() => m_isTouch |= m_isTiming && Time.Real - m_currentTime >= TOUCH_TIMER;
    }
}
