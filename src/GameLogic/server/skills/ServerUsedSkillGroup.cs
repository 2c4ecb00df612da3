namespace GameLogic.Server;

/// <summary>A unit's slots. The last one is its normal attack.</summary>
public class ServerUsedSkillGroup
{
    /// <summary>By the slots' numbers; empty slots hold nothing.</summary>
    public ServerUsedSkill?[] skillList = new ServerUsedSkill?[1];

    /// <summary>The modifiers that hold for all slots, also for those that are filled later.</summary>
    protected readonly List<ServerBuffInfoBase> m_serverBuffInfos = [];

    public int count => skillList.Length;

    public virtual void Init(int skillMax)
    {
        skillList = new ServerUsedSkill?[skillMax];
        m_serverBuffInfos.Clear();
    }

    /// <summary>Ends all cooldowns.</summary>
    public virtual void Reset()
    {
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            usedSkill?.Reset();
        }
    }

    /// <summary>Puts a skill into a slot, in the place of what is there.</summary>
    /// <param name="userTime">How many seconds the player wants between two automatic casts.</param>
    public virtual bool Add(ServerMainSkillItem mainSkillItem, int index, float userTime, out ServerUsedSkill usedSkill)
    {
        usedSkill = new ServerUsedSkill { index = index, userSetTime = userTime };
        usedSkill.Init(mainSkillItem);
        usedSkill.Manual();
        skillList[index]?.Destroy();
        skillList[index] = usedSkill;
        RefreshFixedBuff(usedSkill);
        usedSkill.Refresh();
        return true;
    }

    /// <summary>Sets how many seconds the player wants between two automatic casts; false when no slot has the skill.</summary>
    public virtual bool UpdateTime(long mainSkillUid, float userTime)
    {
        if (Get(mainSkillUid) is not { } usedSkill)
        {
            return false;
        }
        usedSkill.userSetTime = userTime;
        usedSkill.Refresh();
        return true;
    }

    public virtual ServerUsedSkill? Remove(long mainSkillUid)
    {
        ServerUsedSkill? usedSkill = Get(mainSkillUid);
        if (usedSkill is not null)
        {
            skillList[usedSkill.index] = null;
            usedSkill.Destroy();
        }
        return usedSkill;
    }

    /// <summary>Exchanges what two slots hold.</summary>
    public virtual void Swap(int a, int b)
    {
        (skillList[a], skillList[b]) = (skillList[b], skillList[a]);
        foreach (int index in (ReadOnlySpan<int>)[a, b])
        {
            if (skillList[index] is { } usedSkill)
            {
                usedSkill.index = index;
            }
        }
    }

    public virtual ServerUsedSkill? GetNormalAttack() => skillList[^1];

    public ServerUsedSkill? Get(long mainSkillUid)
    {
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            if (usedSkill is not null && usedSkill.mainSkillUid == mainSkillUid)
            {
                return usedSkill;
            }
        }
        return null;
    }

    /// <summary>What the slot holds; nothing for a slot that does not exist.</summary>
    public ServerUsedSkill? GetByIndex(int index) => (uint)index < (uint)skillList.Length ? skillList[index] : null;

    /// <summary>Adds a modifier that holds for all slots.</summary>
    public void AddFixedSkillBuff(ServerBuffInfoBase buff)
    {
        AddToAll(buff);
        m_serverBuffInfos.Add(buff);
    }

    /// <summary>Gives a skill the modifiers that hold for all slots.</summary>
    public void RefreshFixedBuff(ServerUsedSkill usedSkill)
    {
        foreach (ServerBuffInfoBase buff in m_serverBuffInfos)
        {
            usedSkill.AddSkillBuff(buff);
        }
        usedSkill.Refresh();
    }

    /// <summary>Empties all slots.</summary>
    public virtual void Clear()
    {
        m_serverBuffInfos.Clear();
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            usedSkill?.Destroy();
        }
        Array.Clear(skillList);
    }

    /// <summary>All slots as the client reads them; the caller owns the store.</summary>
    public VarStore ToStore()
    {
        VarStore store = VarStore.CreateVarStore().AddInt(count);
        for (int i = 0; i < skillList.Length; i++)
        {
            store.AddStore(skillList[i]?.ToStore() ?? ServerUsedSkill.GetDefaultStore(i));
        }
        return store;
    }

    public override string ToString() => string.Join("; ", skillList.Where(static usedSkill => usedSkill is not null));

    /// <summary>Whether any slot took the modifier.</summary>
    protected bool AddToAll(ServerBuffInfoBase buff)
    {
        bool isChanged = false;
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            if (usedSkill is not null && usedSkill.AddSkillBuff(buff))
            {
                usedSkill.Refresh();
                isChanged = true;
            }
        }
        return isChanged;
    }

    /// <summary>Whether any slot had the modifier.</summary>
    protected bool RemoveFromAll(ServerBuffInfoBase buff)
    {
        bool isChanged = false;
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            if (usedSkill is not null && usedSkill.RemoveSkillBuff(buff))
            {
                usedSkill.Refresh();
                isChanged = true;
            }
        }
        return isChanged;
    }
}
