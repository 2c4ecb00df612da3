using System.Numerics;
using Clock = Velmora.Engine.Time;

namespace GameLogic.UI.Effects;

/// <summary>Called with the state of a message, and at the end with the message itself.</summary>
public delegate void ItemStateDelegate(VarStore varStore);

/// <summary>
/// A message of a floating stack. It is shown for a while, fades and says that it is done; newer ones push it from
/// slot to slot until it leaves the stack.
/// </summary>
public abstract class SystemBaseItem : Component
{
    public enum State
    {
        Start,
        Moving,
        End,
    }

    /// <summary>The slot in which a message leaves the stack.</summary>
    private const int LAST_SLOT = 3;

    /// <summary>Set both after <see cref="Init"/>, which forgets what was there.</summary>
    public ItemStateDelegate? OnBeigin;

    /// <inheritdoc cref="OnBeigin"/>
    public ItemStateDelegate? OnFinish;

    /// <summary>Not used, but must have at least one key.</summary>
    public Curve posCurve = new();

    /// <summary>How transparent the message is over the time of its fading, both from 0 to 1.</summary>
    public Curve colorCurve = new();

    /// <summary>Whether a new text sets everything back first.</summary>
    public bool AutoRest = true;

    /// <summary>Seconds of game time from the beginning to the end.</summary>
    public float Time = 2f;

    /// <summary>Whether the message fades.</summary>
    public bool useAphla = true;

    /// <summary>Seconds until it begins to fade.</summary>
    public float Delay = 0.5f;

    public string? Content;

    /// <summary>The payload of the callbacks, reused each time.</summary>
    protected readonly VarStore varStore = VarStore.CreateVarStore();

    [NotCopied]
    protected readonly List<Graphic> graphicList = [];

    protected int index = -1;

    private float mStartTime;

    public State state { get; protected set; }

    /// <summary>Where the message waits and returns to.</summary>
    public Vector3 StartPosition { get; protected set; }

    /// <summary>Seconds since the beginning.</summary>
    public float RunTimer => Clock.Now - mStartTime;

    /// <summary>The slot in the stack: 0 is the newest message, -1 none.</summary>
    public int Index
    {
        get => index;
        set
        {
            if (index != value)
            {
                index = value;
                OnIndexChange();
            }
        }
    }

    /// <summary>Shows what the payload says.</summary>
    public abstract void Init(VarStore? varStore);

    /// <summary>The number of the kind of message.</summary>
    public abstract int GetSystemType();

    protected virtual void OnIndexChange()
    {
        if (index == LAST_SLOT)
        {
            state = State.End;
            Finish();
        }
        else if (index == 0)
        {
            SetAlpha(1f);
        }
        else if (index == -1)
        {
            SetAlpha(0f);
            Transform.LocalPosition = Vector3.Zero;
        }
    }

    protected virtual void Beigin()
    {
        state = State.Start;
        Tell(OnBeigin, store => store.AddInt((int)state));
        Move();
    }

    protected virtual void Move()
    {
        mStartTime = Clock.Now;
        state = State.Moving;
    }

    protected virtual void Finish()
    {
        (state, index) = (State.End, -1);
        SetAlpha(0f);
        Transform.LocalPosition = StartPosition;
        Tell(OnFinish, store => store.AddInt((int)state).AddObject(this));
    }

    /// <summary>Sets everything back to how it was before the first message.</summary>
    protected virtual void Rest()
    {
        (OnBeigin, OnFinish) = (null, null);
        mStartTime = Clock.Now;
        varStore.Clear();
        Transform.LocalPosition = StartPosition;
        SetAlpha(1f);
    }

    /// <summary>Finds the parts of the message.</summary>
    protected virtual void SetUp()
    {
        StartPosition = Vector3.Zero;
        graphicList.Clear();
        SceneObject.GetComponentsInChildren(graphicList, includeInactive: true);
    }

    protected override void Start() => SetUp();

    protected override void Update()
    {
        if (Time <= 0f)
        {
            LogUtils.Error("Time<=0");
            return;
        }
        if (posCurve.Keys.Count == 0)
        {
            LogUtils.Error("posCurve Animation is Null ");
            return;
        }
        if (state != State.Moving)
        {
            return;
        }
        if (RunTimer >= Time)
        {
            Finish();
        }
        else if (useAphla && colorCurve.Keys.Count > 0 && RunTimer > Delay)
        {
            SetAlpha(Maths.Clamp01(1f - colorCurve.Evaluate((RunTimer - Delay) / (Time - Delay))));
        }
    }

    protected override void OnDestroy()
    {
        varStore.Destroy();
        (OnBeigin, OnFinish) = (null, null);
    }

    private void SetAlpha(float alpha)
    {
        foreach (Graphic graphic in graphicList)
        {
            graphic.Color = graphic.Color.WithAlpha(alpha);
        }
    }

    private void Tell(ItemStateDelegate? listener, Action<VarStore> fill)
    {
        if (listener is not null)
        {
            varStore.Clear();
            fill(varStore);
            listener(varStore);
        }
    }
}
