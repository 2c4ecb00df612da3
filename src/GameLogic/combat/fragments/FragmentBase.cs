namespace GameLogic.Combat;

/// <summary>
/// One step of a skill's segment: a clip, a shot, a report of a hit. One that goes on after <see cref="Execute"/> tells its end by an
/// event later, never inside that call. In its pool it has no timer, shot or clip under way.
/// </summary>
public abstract class FragmentBase : EventDispatcher, IPool
{
    // All events carry the fragment first.

    /// <summary>The clip of a fragment in <see cref="State.WaitAnimation"/> is over.</summary>
    public static readonly int SKILL_FRAGMENT_ANIMATION_WAIT_END = StringHash.Of("Skill_Fragment_Animation_Wait_End");

    /// <summary>A fragment in <see cref="State.WaitLoop"/> will hit no more units.</summary>
    public static readonly int SKILL_FRAGMENT_LOOP_WAIT_END = StringHash.Of("Skill_Fragment_Immediately_Wait_End");

    /// <summary>A fragment in <see cref="State.WaitLoop"/> has hit the unit with the id that follows; empty for nobody.</summary>
    public static readonly int SKILL_FRAGMENT_LOOP_WAIT_UPDATE = StringHash.Of("Skill_Fragment_Immediately_Wait_Update");

    /// <summary>A fragment in <see cref="State.Wait"/> is over.</summary>
    public static readonly int SKILL_FRAGMENT_WAIT_END = StringHash.Of("Skill_Fragment_Wait_End");

    /// <summary>The parameters of the segment; null while the fragment waits in its pool.</summary>
    protected GlobalParams? m_globalParams;

    public enum State
    {
        Succeed,

        /// <summary>The segment ends here.</summary>
        Failed,

        /// <summary>Goes on beside the next fragments.</summary>
        Wait,

        /// <summary>Hits units, for which the next fragment works. Those behind it wait.</summary>
        WaitLoop,

        /// <summary>Keeps the attacker busy beside the next fragments.</summary>
        WaitAnimation,
    }

    /// <summary>The fragment's place in its segment.</summary>
    public int index { get; private set; }

    /// <summary>The fragment's parameters, read anew each time.</summary>
    protected Params? m_fragParam => m_globalParams?.GetParam(index);

    public abstract State Execute();

    public virtual void InitParams(int index, GlobalParams globalParams) => (this.index, m_globalParams) = (index, globalParams);

    /// <summary>Writes a value on the segment's blackboard, for the later fragments.</summary>
    public void SetGlobelParam(string key, string value) => m_globalParams!.SetValue(key, value);

    public override void Destroy()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Recycle()
    {
        m_globalParams = null;
        index = 0;
        RemoveEventListeners();
    }

    public override string ToString() => $"{GetType().Name} {index} of {m_globalParams?.skillInfo?.skillID}";
}
