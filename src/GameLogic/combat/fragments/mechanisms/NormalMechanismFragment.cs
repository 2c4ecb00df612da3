/*
 * Starts a timer in Execute and strikes in its handler. The effect, its place and the sound are
 * read from the parameters when the time is up, while the slot is looked up at the start and kept
 * in m_slotTrans until Recycle. The report names the target without testing where it stands by
 * then.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Strikes after a while: shows the effect at the attacker and hits the target.</summary>
[FragmentType(FragmentType.NormalMechanism, typeof(NormalMechanismFragment))]
public class NormalMechanismFragment : MechanismFragmentBase
{
    private readonly OnBubbleEventHandler m_onDelayTime;
    private Transform? m_slotTrans;

    public NormalMechanismFragment() => m_onDelayTime = OnDelayTimeHandler;

    public override State Execute()
    {
        if (m_fragParam is not NormalMechanismFragmentParam param || m_globalParams!.attacker == null || m_globalParams.defenser == null)
        {
            return State.Failed;
        }
        // Slot.None gives the attacker's own transform, and so does a slot the model lacks, after
        // a warning.
        m_slotTrans = GetSlot(m_globalParams.attacker, param.slot);
        Wait(param.delayTime, m_onDelayTime);
        return State.WaitLoop;
    }

    public override void Recycle()
    {
        // Drops the attacker's transform, so that the pooled fragment does not hold on to it.
        m_slotTrans = null;
        base.Recycle();
    }

    private void OnDelayTimeHandler(VarStore store)
    {
        // Whoever dies in his wind-up does not get to strike.
        DynamicUnit? attacker = m_globalParams!.attacker;
        if (attacker != null && !attacker.isDead)
        {
            NormalMechanismFragmentParam param = (NormalMechanismFragmentParam)m_fragParam!;
            // Effect and sound go together: with an empty name both are left out, and the hit is
            // still reported.
            if (!FragmentUtils.IsNullOrEmpty(param.effectName))
            {
                attacker.PlayEffect(param.effectName, param.position, param.rotation, m_slotTrans!);
                PlaySound(param.soundId);
            }
            Report(m_globalParams.defenserUid);
        }
        // Runs for a dead attacker too, or the fragment would go on waiting. It stands last
        // because the call puts the fragment back in its pool.
        End();
    }
}

[FragmentType(FragmentType.NormalMechanism, typeof(NormalMechanismFragmentParam))]
public class NormalMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    /// <summary>Seconds.</summary>
    public float delayTime { get; private set; }

    /// <summary>As seen from the slot.</summary>
    public Vector3 position { get; private set; }

    /// <summary>Degrees more than the slot is turned.</summary>
    public Vector3 rotation { get; private set; }

    public Slot slot { get; private set; }

    public int soundId { get; private set; }

    public override void Resolve()
    {
        effectName = TryGetGlobalString(SkillParamKey.EFFECT_NAME);
        delayTime = GetFloat(SkillParamKey.MECHANISM_DELAY_TIME, 0, 0f);
        position = GetVector3(SkillParamKey.MECHANISM_POSITION, 1);
        rotation = GetVector3(SkillParamKey.MECHANISM_ROTATION, 2);
        slot = (Slot)GetInt(SkillParamKey.MECHANISM_SLOT, 3, 0);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 4, 0);
    }

    public override string ToString() => $"9:{effectName}-{delayTime}-{position}-{rotation}-{slot}-{soundId}";
}
