using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Shows the effect at the target and hits him a while later, wherever he is by then, unless it has a reach that he can leave.</summary>
[FragmentType(FragmentType.TimeMechanism, typeof(TimeMechanismFragment))]
public class TimeMechanismFragment : MechanismFragmentBase
{
    private readonly OnBubbleEventHandler m_onTimer;
    private int m_soundId;
    private float m_reach;

    /// <summary>Where the target stood at first.</summary>
    private Vector3 m_place;

    public TimeMechanismFragment() => m_onTimer = OnTimerHandler;

    public override State Execute()
    {
        if (m_fragParam is not TimeMechanismFragmentParam param || m_globalParams!.defenser == null)
        {
            return State.Failed;
        }
        (m_place, m_reach, m_soundId) = (m_globalParams.defenserPosition, param.reach, param.soundId);
        EffectWarp? effect = GetEffect(param.effectName);
        if (effect != null)
        {
            effect.Transform.Position = m_place;
        }
        Wait(param.time, m_onTimer);
        return State.WaitLoop;
    }

    private bool HasEscaped()
    {
        DynamicUnit? target = m_globalParams!.defenser;
        return m_reach > 0f && target != null && MathUtils.Distance2D(target.Transform.Position, m_place) > m_reach + target.radius;
    }

    private void OnTimerHandler(VarStore store)
    {
        PlaySound(m_soundId);
        if (!HasEscaped())
        {
            Report(m_globalParams!.defenserUid);
        }
        End();
    }
}

[FragmentType(FragmentType.TimeMechanism, typeof(TimeMechanismFragmentParam))]
public class TimeMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    /// <summary>Seconds.</summary>
    public float time { get; private set; }

    public int soundId { get; private set; }

    /// <summary>How far from its first place the target must be by then to escape; 0 when he cannot.</summary>
    public float reach { get; private set; }

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        time = GetFloat(SkillParamKey.MECHANISM_DELAY_TIME, 0, 0f);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 1, 0);
        reach = GetFloat(SkillParamKey.MECHANISM_MAX_DISTANCE, 2, 0f);
    }

    public override string ToString() => $"3:{effectName}-{time}-{soundId}";
}
