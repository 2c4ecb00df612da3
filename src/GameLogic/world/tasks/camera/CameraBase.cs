namespace GameLogic.Client;

/// <summary>
/// Carries out a move of the camera that a <see cref="CameraEventBase"/> has asked for. Whatever cuts it short, the camera is
/// left as the move would have left it.
/// </summary>
public abstract class CameraBase : ActionTask
{
    private Curve m_animationCurve = new();
    private float m_duration;
    private float m_delayTime;
    private float m_factor;
    private float m_amountPerDelta;
    private float m_startTime;
    private float m_recivedTime;
    private bool m_isUpdating;
    private bool m_isWaiting;

    /// <summary>Gets the request from <see cref="CheckRecivedEvent"/>.</summary>
    public SharedVarStore varStore { get; set; } = new();

    /// <summary>The same angle as one that is at most half a turn away from the goal.</summary>
    public static float Near(float angle, float goal) => goal + MathF.IEEERemainder(angle - goal, 360f);

    /// <summary>Reads what the move itself needs.</summary>
    protected virtual void RecivedEvent(VarStore store)
    {
    }

    /// <summary>Shows the move at a value of its curve.</summary>
    protected abstract void DoLateUpdate(float factor);

    protected override void OnStart()
    {
        m_factor = 0f;
        if (varStore.Value is not { } store)
        {
            LogUtils.Warning("CameraBase::OnStart varStore is null.");
            return;
        }
        m_animationCurve = (Curve)store.GetObject();
        m_duration = store.GetFloat();
        m_delayTime = store.GetFloat();
        m_amountPerDelta = MathF.Abs(1f / m_duration);
        m_startTime = m_recivedTime = (float)Time.Real;
        m_isWaiting = m_delayTime > 0f;
        RecivedEvent(store);
        m_isUpdating = true;
        varStore.Release();
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_isWaiting && (float)Time.Real - m_recivedTime >= m_delayTime)
        {
            m_isWaiting = false;
            m_startTime = (float)Time.Real;
        }
        return m_isUpdating ? TreeStatus.Running : TreeStatus.Success;
    }

    protected override void OnLateUpdate()
    {
        if (m_isWaiting || !m_isUpdating)
        {
            return;
        }
        // However short the move is, its end is seen.
        if (m_factor < 1f && (m_factor == 0f || (float)Time.Real - m_startTime <= m_duration))
        {
            m_factor = Maths.Clamp01(m_factor + Time.UnscaledDelta * m_amountPerDelta);
            DoLateUpdate(m_animationCurve.Evaluate(m_factor));
        }
        else
        {
            m_isUpdating = false;
        }
    }

    protected override void OnEnd() => m_isUpdating = m_isWaiting = false;
}
