using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Decides where and when a skill lands. The next fragment works for each unit that is hit.</summary>
public abstract class MechanismFragmentBase : FragmentBase
{
    private const float DEFAULT_SPEED = 10f;

    private readonly OnBubbleEventHandler m_onNothing;
    private Timer? m_timer;

    protected MechanismFragmentBase() => m_onNothing = OnNothingHandler;

    public override void Recycle()
    {
        StopTimer();
        base.Recycle();
    }

    /// <summary>
    /// Where the attacker's shots begin, and the target's place at the same height. The attacker turns there. False without both of them.
    /// Shots fly level, so large attackers send theirs from low enough to hit small targets.
    /// </summary>
    protected bool TryAim([NotNullWhen(true)] out DynamicUnit? attacker, out Vector3 start, out Vector3 aim)
    {
        attacker = m_globalParams?.attacker;
        start = aim = default;
        if (attacker == null || m_globalParams!.defenser == null)
        {
            return false;
        }
        Transform place = attacker.Transform;
        start = place.Position with { Y = MathF.Min(GetSlot(attacker, Slot.Center).Position.Y, GetSlot(m_globalParams.defenser, Slot.Center).Position.Y) };
        aim = m_globalParams.defenserPosition with { Y = start.Y };
        place.Rotation = Maths.Look(aim - start, place.Rotation);
        return true;
    }

    /// <summary>The place on the figure; the figure itself when it has no such place.</summary>
    protected static Transform GetSlot(DynamicUnit unit, Slot slot)
    {
        Transform? place = slot == Slot.None ? unit.Transform : unit.GetModelSlot(slot);
        if (place != null)
        {
            return place;
        }
        LogUtils.Warning("MechanismFragmentBase::GetSlot there is no slot = ", slot.ToString(), " on unitUid = ", unit.unitId);
        return unit.Transform;
    }

    /// <summary>The speed; a default for 0 and less, with which shots would never arrive.</summary>
    protected float GetSpeed(float speed)
    {
        if (speed > 0f)
        {
            return speed;
        }
        LogUtils.Warning("MechanismFragmentBase::GetSpeed shots cannot fly with speed = ", StringUtils.ToStringNonAlloc(speed), " fragment = ", ToString());
        return DEFAULT_SPEED;
    }

    /// <summary>The effect, which then ends by itself; null for none.</summary>
    protected static EffectWarp? GetEffect(string effectName) =>
        FragmentUtils.IsNullOrEmpty(effectName) ? null : Unit.GetEffect(effectName);

    /// <summary>The effect as a shot, which has to be given back; null for none.</summary>
    protected static EffectWarp? GetShot(string effectName)
    {
        EffectWarp? effect = GetEffect(effectName);
        if (effect != null)
        {
            effect.MaunalDestroy();
            effect.Transform.SetParent(null, keepWorld: false);
        }
        return effect;
    }

    /// <summary>Shows the skill's hit effect at once. It is at the place where <see cref="CheckDamageEffect"/> shows it after the server's answer, so that both look like one.</summary>
    protected void ShowHit(string unitUid)
    {
        DynamicUnit? unit = UnitManager.Ins.GetUnitById(unitUid) as DynamicUnit;
        EffectWarp? effect = unit == null ? null : GetEffect(m_globalParams!.skillInfo!.hitEffect);
        if (effect != null)
        {
            effect.Transform.Position = GetSlot(unit!, Slot.Center).Position;
        }
    }

    protected static void PlaySound(int soundId)
    {
        if (soundId != 0)
        {
            API.Sound.PlayOneShot(soundId);
        }
    }

    /// <summary>Calls once or several times, so many seconds apart, unless the fragment ends before.</summary>
    protected void Wait(float seconds, OnBubbleEventHandler handler, int times = 1)
    {
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, handler);
        m_timer.Init(seconds, times);
        m_timer.Start();
    }

    /// <summary>The fragment has nothing to send, so it ends with the next frame.</summary>
    protected State EndSoon()
    {
        Wait(0f, m_onNothing);
        return State.WaitLoop;
    }

    /// <param name="unitUid">Empty for nobody.</param>
    protected void Report(string unitUid) => DispatchEvent(SKILL_FRAGMENT_LOOP_WAIT_UPDATE, VarStore.CreateVarStore().AddObject(this).AddString(unitUid));

    /// <summary>Ends the fragment, which is back in its pool after the call.</summary>
    protected void End() => DispatchEvent(SKILL_FRAGMENT_LOOP_WAIT_END, VarStore.CreateVarStore().AddObject(this));

    private void StopTimer()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    private void OnNothingHandler(VarStore store) => End();
}
