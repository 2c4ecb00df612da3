namespace GameLogic.UI.Effects;

/// <summary>How long something that swings goes on.</summary>
public enum ContinueTime
{
    FOREVER,

    /// <summary>Up to the first bound.</summary>
    QUARTER,

    /// <summary>Up to the first bound and back.</summary>
    HALF,
}

/// <summary>Swings something of its object between two bounds, beginning half-way on the way to the greater one.</summary>
public abstract class AutoPulse<T> : Component where T : AutoPulse<T>
{
    /// <summary>Periods nearer to 0 than this are none.</summary>
    private const float SHORTEST = 0.001f;

    /// <summary>Seconds of a full swing.</summary>
    public float roundT;

    public float maxScale;
    public float minScale;
    public ContinueTime mContinue;

    private float count;
    private float timeScale;
    private float funcScale;
    private float funcOffset;
    private bool bUpdate;

    protected AutoPulse(float roundT, float maxScale, float minScale) => (this.roundT, this.maxScale, this.minScale) = (roundT, maxScale, minScale);

    /// <summary>Whether there is anything to swing.</summary>
    protected virtual bool CanSwing => true;

    public static void StartScaleAnimation(SceneObject? obj, float roundT, float maxScale, float minScale) =>
        StartScaleAnimation(obj, (int)ContinueTime.FOREVER, roundT, maxScale, minScale);

    /// <summary>Lets an object swing from the middle on, with a behaviour that it has or gets. Without a period nothing happens.</summary>
    public static void StartScaleAnimation(SceneObject? obj, int continueT, float roundT, float maxScale, float minScale) =>
        Begin(obj, continueT, roundT, maxScale, minScale);

    /// <summary>Lets it swing from the middle on; without a period it goes on as it was.</summary>
    public void FreshValue()
    {
        if (MathF.Abs(roundT) >= SHORTEST)
        {
            count = 0f;
            timeScale = MathF.Tau / roundT;
            funcScale = MathF.Abs(maxScale - minScale);
            funcOffset = MathF.Min(maxScale, minScale);
            bUpdate = true;
        }
    }

    /// <summary>Stops the swing where it is.</summary>
    public void StopUpdate() => bUpdate = false;

    protected static T? Begin(SceneObject? obj, int continueT, float roundT, float max, float min)
    {
        if (obj == null || MathF.Abs(roundT) < SHORTEST)
        {
            return null;
        }
        T pulse = obj.GetOrAddComponent<T>();
        (pulse.mContinue, pulse.roundT, pulse.maxScale, pulse.minScale) = ((ContinueTime)continueT, roundT, max, min);
        pulse.FreshValue();
        return pulse;
    }

    /// <summary>Shows a value between the bounds.</summary>
    protected abstract void Show(float value);

    /// <summary>Shows how it looks after a quarter or a half of a swing, when it ends there.</summary>
    protected virtual void ShowEnd(bool isBack) => Show(isBack ? minScale : maxScale);

    protected override void OnEnable() => FreshValue();

    protected override void Update()
    {
        if (!bUpdate || !CanSwing)
        {
            return;
        }
        Show(funcOffset + funcScale * (MathF.Sin(count * timeScale) + 1f) / 2f);
        count += Time.Delta;
        float end = mContinue switch { ContinueTime.QUARTER => roundT / 4f, ContinueTime.HALF => roundT / 2f, _ => float.PositiveInfinity };
        if (count > end)
        {
            bUpdate = false;
            ShowEnd(isBack: mContinue == ContinueTime.HALF);
        }
    }
}
