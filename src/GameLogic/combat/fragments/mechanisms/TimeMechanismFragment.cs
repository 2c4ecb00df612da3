namespace GameLogic.Combat;

/// <summary>Shows the effect at the target and hits him a while later, wherever he is by then.</summary>
[FragmentType(FragmentType.TimeMechanism, typeof(TimeMechanismFragment))]
public class TimeMechanismFragment : MechanismFragmentBase
{
    private readonly OnBubbleEventHandler m_onTimer;
    private int m_soundId;

    public TimeMechanismFragment() => m_onTimer = OnTimerHandler;

    public override State Execute()
    {
        if (m_fragParam is not TimeMechanismFragmentParam param || m_globalParams!.defenser == null)
        {
            return State.Failed;
        }
        EffectWarp? effect = GetEffect(param.effectName);
        if (effect != null)
        {
            effect.Transform.Position = m_globalParams.defenserPosition;
        }
        m_soundId = param.soundId;
        Wait(param.time, m_onTimer);
        return State.WaitLoop;
    }

    private void OnTimerHandler(VarStore store)
    {
        PlaySound(m_soundId);
        Report(m_globalParams!.defenserUid);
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

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        time = GetFloat(SkillParamKey.MECHANISM_DELAY_TIME, 0, 0f);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 1, 0);
    }

    public override string ToString() => $"3:{effectName}-{time}-{soundId}";
}
