using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Combat;

/// <summary>Lets the attacker play a clip, stretched over the time of the cast, and keeps him busy with it.</summary>
public abstract class ClipFragment : FragmentBase
{
    private readonly OnBubbleEventHandler m_onStop;
    private DynamicUnit? m_attacker;
    private string m_animationName = "";

    protected ClipFragment() => m_onStop = OnStateInfoStopHandler;

    public override void Recycle()
    {
        StopListening();
        base.Recycle();
    }

    /// <summary>Finds the one who casts; false after a warning.</summary>
    protected bool TryGetAttacker([NotNullWhen(true)] out DynamicUnit? attacker)
    {
        attacker = m_globalParams?.attacker;
        if (attacker != null)
        {
            return true;
        }
        LogUtils.Warning("the attakcer object is null");
        return false;
    }

    protected State Play(DynamicUnit attacker, string animationName)
    {
        float speed = attacker.GetAnimationSpeed(animationName, m_globalParams!.skillInfo!.castTime);
        if (!(speed > 0f))
        {
            // Without such a clip there is no end to wait for.
            return State.Succeed;
        }
        attacker.SetAnimationSpeed(animationName, speed);
        attacker.PlayAnimation(animationName);
        (m_attacker, m_animationName) = (attacker, animationName);
        attacker.AddEventListener(Unit.ANIMATION_PLAY_COMPLETE, m_onStop);
        return State.WaitAnimation;
    }

    private void OnStateInfoStopHandler(VarStore store)
    {
        if (store.GetString() == m_animationName)
        {
            StopListening();
            DispatchEvent(SKILL_FRAGMENT_ANIMATION_WAIT_END, VarStore.CreateVarStore().AddObject(this));
        }
    }

    private void StopListening()
    {
        if (m_attacker != null)
        {
            m_attacker.RemoveEventListener(Unit.ANIMATION_PLAY_COMPLETE, m_onStop);
            m_attacker = null;
        }
    }
}
