using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Server;

/// <summary>One unit's skills: which it may cast, their cooldowns, and its casts that are under way.</summary>
public class ServerSkillLogic : IPool
{
    private readonly OnBubbleEventHandler m_onFinished;

    /// <summary>Those with a cooldown under way.</summary>
    private readonly List<ServerUsedSkill> m_skillList = new(5);

    /// <summary>Those that were taken out of their slots during a cooldown, which goes on.</summary>
    private readonly List<ServerUsedSkill> m_unloadSkillList = new(10);

    /// <summary>The casts under way, by the ids that the client gave them.</summary>
    private readonly Dictionary<int, ServerSkillBase> m_skillLogics = [];

    private string m_unitUid = "";

    /// <summary>Without any skill until <see cref="CreateSkillGroup"/>.</summary>
    private ServerUsedSkillGroup m_skillGroup = new();

    public ServerSkillLogic() => m_onFinished = OnSkillLogicFinishedHandler;

    public ServerUsedSkillGroup skillGroup => m_skillGroup;

    public void Init(string unitUid) => m_unitUid = unitUid;

    public virtual void CreateSkillGroup(ServerUsedSkillGroup group) => m_skillGroup = group;

    /// <summary>Begins a cast when the cooldown is over and the unit has the mana; else the client is told that it failed.</summary>
    public void Play(VarStore varStore)
    {
        int start = varStore.position;
        string unitUid = varStore.GetString();
        int castId = varStore.GetInt();
        long mainSkillUid = varStore.GetInt64();
        varStore.GetString();
        bool manual = varStore.GetBool();
        varStore.position = start;

        ServerUsedSkill? usedSkill = m_skillGroup.Get(mainSkillUid);
        if (usedSkill is null || (usedSkill.active && !(manual && usedSkill.manual)) || ServerUnitManager.Ins.Get(unitUid) is not { } unit)
        {
            Refuse(castId, "Unable to play skills uniqueId = ", unitUid, " mainSkillUid = ", mainSkillUid.ToString(), " maunal = ", manual ? "true" : "false");
        }
        else if (m_skillLogics.ContainsKey(castId))
        {
            Refuse(castId, "Skill Logic already exists uniqueId = ", unitUid, " skillId = ", mainSkillUid.ToString(), " maunal = ", manual ? "true" : "false");
        }
        else if (unit.dynamicProp.isStunned)
        {
            // No warning: a stunned unit asks again until the stun ends.
            Refuse(castId);
        }
        else if (unit.mpValue < usedSkill.serverSkillProp.needMP)
        {
            Refuse(castId, "Mp is not enough ! mainSkillUid = ", mainSkillUid.ToString());
        }
        else if (ServerSkillManager.Ins.Get(usedSkill, usedSkill.skillId, varStore) is not { } cast)
        {
            Refuse(castId, "ServerSkillLogic::Play nothing carries out skillId = ", usedSkill.skillId);
        }
        else
        {
            cast.AddEventListener(ServerSkillBase.SKILL_LOGIC_FINISHED, m_onFinished);
            m_skillLogics.Add(castId, cast);
            AddCDSkill(usedSkill);
            unit.ReduceMp(usedSkill.serverSkillProp.needMP);
        }
    }

    /// <summary>Hands a report of hits to its cast.</summary>
    /// <param name="varStore">Stands behind the skill's id.</param>
    public void ExecuteHurt(int castId, string skillId, VarStore varStore)
    {
        if (!m_skillLogics.TryGetValue(castId, out ServerSkillBase? cast))
        {
            LogUtils.Log("SkillManager::ExecuteHurt Has been removed , uniqueId = ", castId.ToString(), " skillId = ", skillId);
        }
        // Nothing can have been hit before the first segment.
        else if (cast.segment > 0)
        {
            cast.Damage(varStore);
        }
    }

    /// <summary>Puts a skill into a slot. A cooldown with which it was taken out goes on.</summary>
    public bool AddSkill(ServerMainSkillItem mainSkillItem, int index, float userTime, out ServerUsedSkill usedSkill)
    {
        if (m_skillGroup.GetByIndex(index) is { } replaced)
        {
            // The client no longer knows it, so nobody waits for the end of its cooldown.
            m_skillList.Remove(replaced);
        }
        m_skillGroup.Add(mainSkillItem, index, userTime, out usedSkill);
        if (TryGetSkillCD(usedSkill) && !IsCheckCD(usedSkill))
        {
            m_skillList.Add(usedSkill);
        }
        return true;
    }

    public bool RemoveSkill(long mainSkillUid, [NotNullWhen(true)] out ServerUsedSkill? usedSkill)
    {
        usedSkill = m_skillGroup.Remove(mainSkillUid);
        if (usedSkill is { active: true })
        {
            RemoveCDSkill(usedSkill);
        }
        return usedSkill is not null;
    }

    /// <summary>Exchanges what two slots hold; false when they do not hold these skills. An empty slot has no id, so 0 or -1.</summary>
    public bool SwapSkill(int indexA, long uidA, int indexB, long uidB)
    {
        if (!Holds(indexA, uidA) || !Holds(indexB, uidB))
        {
            return false;
        }
        m_skillGroup.Swap(indexA, indexB);
        return true;
    }

    public ServerUsedSkill? Get(long mainSkillUid) => m_skillGroup.Get(mainSkillUid);

    /// <summary>Whether the slot is occupied.</summary>
    public bool ContainIndex(int index) => m_skillGroup.GetByIndex(index) is not null;

    /// <inheritdoc cref="ServerUsedSkillGroup.UpdateTime"/>
    public bool UpdateTime(long mainSkillUid, float userTime) => m_skillGroup.UpdateTime(mainSkillUid, userTime);

    /// <summary>Begins a skill's cooldown.</summary>
    public void AddCDSkill(ServerUsedSkill? usedSkill)
    {
        if (usedSkill is null)
        {
            LogUtils.Warning("ServerSkillLogic::AddCDSkill skill is null ! unitUid = ", m_unitUid);
            return;
        }
        if (!IsCheckCD(usedSkill))
        {
            m_skillList.Add(usedSkill);
        }
        // What changes the cooldown may have come since the last cast.
        (float, float) before = (usedSkill.configCoolTime, usedSkill.actualCoolTime);
        usedSkill.RereshSkillBuff();
        usedSkill.Refresh();
        usedSkill.StartCountdown();
        Answer(NetEventId.SERVER_CLIENT_START_CD_SKILL, usedSkill);
        if ((usedSkill.configCoolTime, usedSkill.actualCoolTime) != before && m_skillGroup is ServerUsedSkillGroupStorage)
        {
            // The player's buttons count down by what the client knows of the slots.
            ServerManager.Ins.SendUsedSkillPropChange();
        }
    }

    /// <summary>Lets a skill's cooldown go on outside its slot.</summary>
    public void RemoveCDSkill(ServerUsedSkill? usedSkill)
    {
        if (usedSkill is null)
        {
            LogUtils.Warning("ServerSkillLogic::RemoveCDSkill skill is null ! unitUid = ", m_unitUid);
            return;
        }
        if (m_skillList.Remove(usedSkill))
        {
            // An older cooldown of the same skill would be found first.
            m_unloadSkillList.Remove(usedSkill);
            m_unloadSkillList.Add(usedSkill);
        }
        else
        {
            LogUtils.Warning("ServerSkillLogic::RemoveCDSkill not found skill , unitUid = ", m_unitUid, " skillId = ", usedSkill.skillId);
        }
        Answer(NetEventId.SERVER_CLIENT_STOP_CD_SKILL, usedSkill);
    }

    /// <summary>Takes over the cooldown with which the same skill left its slot; false when that is over.</summary>
    public bool TryGetSkillCD(ServerUsedSkill usedSkill)
    {
        int place = m_unloadSkillList.IndexOf(usedSkill);
        if (place < 0)
        {
            return false;
        }
        usedSkill.Copy(m_unloadSkillList[place]);
        return true;
    }

    /// <summary>Whether the skill's cooldown is under way.</summary>
    public bool IsCheckCD(ServerUsedSkill usedSkill) => m_skillList.Contains(usedSkill);

    public void Update()
    {
        float now = (float)Time.Real;
        for (int i = 0; i < m_skillList.Count;)
        {
            ServerUsedSkill usedSkill = m_skillList[i];
            float elapsed = now - usedSkill.startTime;
            usedSkill.Update(elapsed);
            if (elapsed > usedSkill.actualCoolTime)
            {
                usedSkill.StopCountdown();
                m_skillList.RemoveAt(i);
                Answer(NetEventId.SERVER_CLIENT_STOP_CD_SKILL, usedSkill);
                continue;
            }
            if (!usedSkill.manual && elapsed > usedSkill.serverSkillProp.coolDown)
            {
                usedSkill.Manual();
                Answer(NetEventId.SERVER_CLIENT_UPDATE_CD_SKILL, usedSkill);
            }
            i++;
        }
        for (int i = m_unloadSkillList.Count - 1; i >= 0; i--)
        {
            ServerUsedSkill usedSkill = m_unloadSkillList[i];
            float elapsed = now - usedSkill.startTime;
            usedSkill.Update(elapsed);
            if (elapsed > usedSkill.actualCoolTime)
            {
                usedSkill.StopCountdown();
                m_unloadSkillList.RemoveAt(i);
            }
        }
    }

    /// <summary>Ends all cooldowns. Casts that are under way go on.</summary>
    public void Reset()
    {
        m_skillGroup.Reset();
        m_skillList.Clear();
        m_unloadSkillList.Clear();
    }

    /// <summary>Ends all casts without raising their events.</summary>
    public void RecycleLogics()
    {
        foreach (ServerSkillBase cast in m_skillLogics.Values)
        {
            cast.RemoveEventListeners();
            ServerSkillManager.Ins.Recycle(cast);
        }
        m_skillLogics.Clear();
    }

    public virtual void Recycle()
    {
        m_skillGroup.Clear();
        m_skillList.Clear();
        m_unloadSkillList.Clear();
        RecycleLogics();
    }

    private bool Holds(int index, long mainSkillUid) => (uint)index < (uint)m_skillGroup.count
        && (m_skillGroup.GetByIndex(index) is { } usedSkill ? usedSkill.mainSkillUid == mainSkillUid : mainSkillUid is 0 or -1);

    private void Refuse(int castId, params string[] reason)
    {
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PLAY_SKILL_FAILED, VarStore.CreateVarStore().AddString(m_unitUid).AddInt(castId));
        if (reason.Length > 0)
        {
            LogUtils.Warning(reason);
        }
    }

    private void Answer(NetEventId answer, ServerUsedSkill usedSkill) =>
        API.NetEvent.SendAsync(answer, VarStore.CreateVarStore().AddString(m_unitUid).AddInt64(usedSkill.mainSkillUid));

    private void OnSkillLogicFinishedHandler(VarStore varStore)
    {
        int castId = varStore.GetInt();
        ServerSkillBase cast = (ServerSkillBase)varStore.GetObject();
        cast.RemoveEventListener(ServerSkillBase.SKILL_LOGIC_FINISHED, m_onFinished);
        ServerSkillManager.Ins.Recycle(cast);
        m_skillLogics.Remove(castId);
    }
}
