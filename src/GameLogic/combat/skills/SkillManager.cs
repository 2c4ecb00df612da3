/*
 * Carries each cast from its request to its recycling. ManualPlay and AutoPlay go through TryPlay,
 * which gets a cast from SkillFactory, requests it and files it in m_baseSkillInfos under its
 * number. Server answers reach the handlers that OnInit registers; they find the cast by that
 * number, or the unit's slot when they concern a cooldown. The cast's own events also come back
 * here: the state end may let the caster idle, the timeline end removes the cast and recycles it.
 */
using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Combat;

/// <summary>Plays the skills of all units: sends their casts to the server inside the game, and lets happen what it answers.</summary>
public class SkillManager : Singler<SkillManager>, ISingler
{
    private readonly OnBubbleEventHandler m_onTimelineEnd;
    private readonly OnBubbleEventHandler m_onStateEnd;

    /// <summary>The casts under way, by their numbers.</summary>
    private readonly Dictionary<int, BaseSkill> m_baseSkillInfos = [];

    public SkillManager()
    {
        m_onTimelineEnd = OnSkillTimelineEndHandler;
        m_onStateEnd = OnSkillStateEndHandler;
    }

    public virtual void OnInit()
    {
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PLAY_SKILL, OnRecivedPlaySkillHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PLAY_SKILL_FAILED, OnRecivedPlaySkillFailedHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_START_CD_SKILL, OnRecivedStartCDSkillHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_STOP_CD_SKILL, OnRecivedStopCDSkillHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_UPDATE_CD_SKILL, OnRecivedUpdateSkillHandler);
    }

    /// <summary>Casts a skill because the player wants it, which he may do while the slot still counts down.</summary>
    public void ManualPlay(UsedSkill skill, SkillInfo skillInfo, DynamicUnit attacker, DynamicUnit? target)
    {
        // A slot whose manual is unset is passed over silently; the error is logged only when
        // SkillFactory has no class for the skill's type.
        if (skill.manual && !TryPlay(skill, skillInfo, manual: true, attacker, target))
        {
            LogUtils.Error("CSkillManager::Play failed , skillID = ", skillInfo.skillID, " baseSkill is null.");
        }
    }

    /// <summary>Casts a skill for a unit that acts by itself.</summary>
    public void AutoPlay(UsedSkill skill, SkillInfo skillInfo, DynamicUnit attacker, DynamicUnit? target)
    {
        // Waits for the whole interval. If a slot counts down 5 seconds and the server's update
        // comes after 2, ManualPlay works from then on, AutoPlay only once the countdown is
        // stopped.
        if (!skill.active && !TryPlay(skill, skillInfo, manual: false, attacker, target))
        {
            LogUtils.Error("CSkillManager::Play failed , skillID = ", skillInfo.skillID);
        }
    }

    /// <summary>Ends all casts and their shots, without events. The casters stay in their states.</summary>
    public void Clear()
    {
        foreach (BaseSkill skill in m_baseSkillInfos.Values)
        {
            // RecycleSkill leaves the dictionary alone, so it can be enumerated here and emptied
            // afterwards.
            RecycleSkill(skill);
        }
        m_baseSkillInfos.Clear();
    }

    /// <summary>Ends the casts of a unit whose figure is about to serve somebody else.</summary>
    public void Clear(DynamicUnit attacker)
    {
        foreach ((int skillUid, BaseSkill skill) in m_baseSkillInfos)
        {
            if (ReferenceEquals(skill.attacker, attacker))
            {
                // Dictionary allows Remove during its own enumeration in current .NET; an Add here
                // would make the loop throw.
                m_baseSkillInfos.Remove(skillUid);
                RecycleSkill(skill);
            }
        }
    }

    public void Reset() => Clear();

    /// <summary>
    /// Detaches both listeners before the cast goes back to the factory, which may hand the same
    /// object out again. Callers take it out of m_baseSkillInfos themselves.
    /// </summary>
    public void RecycleSkill(BaseSkill skill)
    {
        skill.RemoveEventListener(BaseSkill.SKILL_TIMELINE_END, m_onTimelineEnd);
        skill.RemoveEventListener(BaseSkill.SKILL_STATE_END, m_onStateEnd);
        SkillFactory.Ins.Recycle(skill);
    }

    public void OnSkillTimelineEndHandler(VarStore store)
    {
        int skillUid = store.GetInt();
        if (m_baseSkillInfos.Remove(skillUid, out BaseSkill? skill))
        {
            RecycleSkill(skill);
        }
        else
        {
            LogUtils.Error("CSkillManager::OnSkillLifeTimeEndHandler failed, not found uniqueId = ", skillUid.ToString());
        }
    }

    public void OnSkillStateEndHandler(VarStore store)
    {
        int skillUid = store.GetInt();
        if (!m_baseSkillInfos.TryGetValue(skillUid, out BaseSkill? skill))
        {
            LogUtils.Error("CSkillManager::OnSkillStateEndHandler failed, not found uniqueId = ", skillUid.ToString());
            return;
        }
        // The cast stays in m_baseSkillInfos until its timeline ends; only this listener goes, so
        // a further state end of the same cast is not handled.
        skill.RemoveEventListener(BaseSkill.SKILL_STATE_END, m_onStateEnd);
        // Meanwhile the player may have sent him off, or he may be dead or busy with his next cast.
        DynamicUnit? attacker = skill.attacker;
        if (attacker != null && !attacker.isDead && attacker.state == UnitState.SKILL && !IsCasting(attacker))
        {
            attacker.Idel();
        }
    }

    /// <summary>
    /// Looks through all casts, as one unit may have several under way. The one that has just ended
    /// counts only if its isCasterBusy still holds.
    /// </summary>
    private bool IsCasting(DynamicUnit attacker)
    {
        foreach (BaseSkill skill in m_baseSkillInfos.Values)
        {
            if (ReferenceEquals(skill.attacker, attacker) && skill.isCasterBusy)
            {
                return true;
            }
        }
        return false;
    }

    private bool TryPlay(UsedSkill skill, SkillInfo skillInfo, bool manual, DynamicUnit attacker, DynamicUnit? target)
    {
        if (SkillFactory.Ins.Get(skillInfo) is not { } cast)
        {
            return false;
        }
        cast.Request(skill, manual, attacker, target);
        cast.AddEventListener(BaseSkill.SKILL_TIMELINE_END, m_onTimelineEnd);
        cast.AddEventListener(BaseSkill.SKILL_STATE_END, m_onStateEnd);
        // Answers find a cast only through this entry, so it must exist before the server's reply
        // is handled. A number already in use would make Add throw.
        m_baseSkillInfos.Add(cast.skillUid, cast);
        return true;
    }

    private void OnRecivedPlaySkillHandler(VarStore store)
    {
        int skillUid = store.GetInt();
        int segment = store.GetInt();
        if (!m_baseSkillInfos.TryGetValue(skillUid, out BaseSkill? skill))
        {
            LogUtils.Warning("Play Skill not found skill => ", skillUid.ToString());
            return;
        }
        // Whoever dies in his wind-up does not get to strike.
        if (skill.attacker == null || skill.attacker.isDead)
        {
            return;
        }
        // A cast answered with segments 0, 1 and 2 calls PlaySkill once, for the first.
        if (segment == 0)
        {
            skill.attacker.PlaySkill();
        }
        skill.Response(skillUid, store);
    }

    private void OnRecivedPlaySkillFailedHandler(VarStore store)
    {
        // The text is read only to move the cursor on to the cast's number. An unknown number is
        // passed over.
        store.GetString();
        if (m_baseSkillInfos.Remove(store.GetInt(), out BaseSkill? skill))
        {
            RecycleSkill(skill);
        }
    }

    private void OnRecivedStartCDSkillHandler(VarStore store)
    {
        if (!TryGetSlot(store, out _, out UsedSkill? skill))
        {
            return;
        }
        // A countdown under way bars a new one unless manual is set, since the player may then
        // have cast early. StartCountdown begins the full interval again and clears manual.
        if (skill.active && !skill.manual)
        {
            Complain("OnRecivedStartCDSkillHandler", store, skill);
            return;
        }
        skill.StartCountdown();
        API.GameEvent.Send(GameEventId.SKILL_CD_PLAY, store.Clone());
    }

    private void OnRecivedStopCDSkillHandler(VarStore store)
    {
        if (!TryGetSlot(store, out DynamicUnit? unit, out UsedSkill? skill))
        {
            // TryGetSlot has moved the cursor, so these values are fetched by index.
            LogUtils.Warning("ServerSkillLogic::OnRecivedStopCDSkillHandler ", unit == null ? "unit" : "skill", " is null! unitUid = ", store.GetString(0), " mainSkillUid = ", store.GetInt64(1).ToString());
            return;
        }
        if (!skill.active)
        {
            Complain("OnRecivedStopCDSkillHandler", store, skill);
            return;
        }
        skill.StopCountdown();
        API.GameEvent.Send(GameEventId.SKILL_CD_STOP, store.Clone());
    }

    private void OnRecivedUpdateSkillHandler(VarStore store)
    {
        if (!TryGetSlot(store, out _, out UsedSkill? skill))
        {
            return;
        }
        if (skill.active)
        {
            // The countdown itself runs on, so AutoPlay still holds back.
            skill.Manual();
        }
        else
        {
            Complain("OnRecivedUpdateSkillHandler", store, skill);
        }
    }

    /// <summary>The slot that an answer means: string unit, int64 main skill.</summary>
    private static bool TryGetSlot(VarStore store, out DynamicUnit? unit, [NotNullWhen(true)] out UsedSkill? skill)
    {
        // The string must be read before the int64. A unit that is no DynamicUnit counts as
        // missing. The unit is handed out even when its slot is not found, so the stop handler can
        // tell which of the two is lacking.
        unit = UnitManager.Ins.GetUnitById(store.GetString()) as DynamicUnit;
        skill = unit == null ? null : unit.skillGroup.GetSkill(store.GetInt64());
        return skill is not null;
    }

    private static void Complain(string handler, VarStore store, UsedSkill skill) => LogUtils.Warning(
        "ServerSkillLogic::", handler, " state failed. active = ", StringUtils.ToStringNonAlloc(skill.active), " manual = ", StringUtils.ToStringNonAlloc(skill.manual),
        " unitUid = ", store.GetString(0), " skillId = ", skill.skillId);
}
