using System.Numerics;

namespace GameLogic.Combat;

/// <summary>A cast as the player sees it. The server inside the game decides whether it happens and when each of its segments begins.</summary>
public abstract class BaseSkill : EventDispatcher, IPool
{
    /// <summary>Nothing of the cast is left to come; carries int cast id.</summary>
    public static readonly int SKILL_TIMELINE_END = StringHash.Of("Skill_Lifetime_End");

    /// <summary>The caster is free to do something else; carries int cast id. Comes once, before <see cref="SKILL_TIMELINE_END"/>.</summary>
    public static readonly int SKILL_STATE_END = StringHash.Of("Skill_State_End");

    private Vector3 m_targetPosition;
    private bool m_skillState = true;

    public SkillInfo? skillInfo { get; private set; }

    public DynamicUnit? attacker { get; private set; }

    /// <summary>The figure that was chosen. It may be somebody else's by now: see <see cref="targetUid"/>.</summary>
    public DynamicUnit? target { get; private set; }

    /// <summary>Who was chosen; empty for nobody.</summary>
    public string targetUid { get; private set; } = "";

    public UsedSkill? usedSkill { get; private set; }

    /// <summary>The number by which both halves of the game know the cast.</summary>
    public int skillUid { get; private set; }

    /// <summary>Whether the caster plays a clip for the cast whose end will set him free.</summary>
    public bool isCasterBusy => m_skillState && isPlayingClip;

    /// <summary>Where the target stands. Once he is dead, the place that was read last while he was alive.</summary>
    public Vector3 targetPosition
    {
        get
        {
            if (FragmentUtils.IsAlive(target, targetUid))
            {
                m_targetPosition = target!.Transform.Position;
            }
            return m_targetPosition;
        }
    }

    protected virtual bool isPlayingClip => false;

    public virtual void Allocate()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Recycle()
    {
        m_skillState = true;
        skillInfo = null;
        usedSkill = null;
        target = null;
        targetUid = "";
        attacker = null;
    }

    public virtual void Init(SkillInfo info)
    {
        skillUid = GuidUtils.GetID();
        skillInfo = info;
    }

    /// <summary>Asks the server for the cast.</summary>
    /// <param name="manual">Whether the player cast it by hand.</param>
    public virtual void Request(UsedSkill skill, bool manual, DynamicUnit attacker, DynamicUnit? target)
    {
        (usedSkill, this.attacker, this.target) = (skill, attacker, target);
        if (target != null)
        {
            (targetUid, m_targetPosition) = (target.unitId, target.Transform.Position);
        }
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PLAY_SKILL, VarStore.CreateVarStore()
            .AddString(attacker.unitId).AddInt(skillUid).AddInt64(skill.mainSkillUId).AddString(targetUid).AddBool(manual));
    }

    /// <summary>The server lets a segment begin.</summary>
    public virtual void Response(int uniqueId, VarStore store)
    {
    }

    /// <summary>Reports hits to the server, with copies of all cells of the store.</summary>
    public virtual void SendHurt(VarStore? store)
    {
        UnitManager.Ins.UpdatePoses();
        VarStore report = VarStore.CreateVarStore().AddString(attacker!.unitId).AddInt(skillUid).AddString(skillInfo!.skillID);
        if (store is not null)
        {
            report.Append(store);
        }
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_SKILL_HURT, report);
    }

    /// <summary>Ends the cast. Whoever listens to <see cref="SKILL_TIMELINE_END"/> gives it back to its pool.</summary>
    public virtual void EndTimeline()
    {
        EndSkillState();
        DispatchEvent(SKILL_TIMELINE_END, VarStore.CreateVarStore().AddInt(skillUid));
    }

    public virtual void EndSkillState()
    {
        if (m_skillState)
        {
            m_skillState = false;
            DispatchEvent(SKILL_STATE_END, VarStore.CreateVarStore().AddInt(skillUid));
        }
    }
}
