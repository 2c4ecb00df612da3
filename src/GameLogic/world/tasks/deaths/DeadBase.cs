using System.Numerics;

namespace GameLogic.Client;

/// <summary>How a unit leaves the world: a clip, then its last effect.</summary>
public abstract class DeadBase : ActionTask
{
    private float m_startTime;
    private bool m_isPlayEffect;

    protected DynamicUnit m_dynamicUnit = null!;

    public string animationName { get; set; } = "";

    /// <summary>Seconds from the start to the last effect.</summary>
    public float effectTime { get; set; }

    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    public Vector3 effectPos { get; set; }

    /// <summary>In degrees, on top of how the unit is turned.</summary>
    public Vector3 effectRotation { get; set; }

    /// <summary>Gives the unit's figure back.</summary>
    protected virtual void Leave()
    {
    }

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>()!;

    protected override void OnStart()
    {
        m_isPlayEffect = false;
        m_startTime = (float)Time.Real;
        m_dynamicUnit.PlayAnimation(animationName);
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_isPlayEffect || (effectTime > 0f && (float)Time.Real - m_startTime <= effectTime))
        {
            return TreeStatus.Running;
        }
        m_isPlayEffect = true;
        m_dynamicUnit.DeadEffect(effectName, Transform.Position + effectPos, Transform.Euler + effectRotation, m_dynamicUnit.hurtHp);
        // This ends the tree, and with it the task.
        m_dynamicUnit.Dead();
        Leave();
        return TreeStatus.Success;
    }
}
