using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Combat;

/// <summary>A unit's slots, as the server inside the game has told them.</summary>
public class UsedSkillGroup : IPool
{
    private UsedSkill?[] m_skillInfos = [];

    /// <summary>By the slots' numbers; none until the group is set up.</summary>
    public UsedSkill?[] skillInfos => m_skillInfos;

    public int count => m_skillInfos.Length;

    /// <inheritdoc cref="GetSkillByIndex"/>
    public UsedSkill? this[int index] => GetSkillByIndex(index);

    /// <summary>Begins with so many empty slots.</summary>
    public UsedSkillGroup Init(int leng)
    {
        m_skillInfos = new UsedSkill?[leng];
        return this;
    }

    /// <summary>Takes over the slots in the store. A group without slots first gets as many as there are in it.</summary>
    public void ReadVarStore(VarStore store)
    {
        if (store.GetCount() == 0)
        {
            return;
        }
        int named = store.GetInt();
        if (count == 0)
        {
            Init(named);
        }
        for (; named > 0; named--)
        {
            Add(CreateCSkill(store.GetStore()!));
        }
    }

    public UsedSkill CreateCSkill(VarStore store)
    {
        UsedSkill skill = new();
        skill.ReadStore(store);
        return skill;
    }

    /// <summary>Puts the skill into its slot, in the place of what is there.</summary>
    public void Add(UsedSkill skill)
    {
        if (count > 0)
        {
            m_skillInfos[skill.index] = skill;
        }
    }

    public void Remove(long mainSkillUid)
    {
        int index = Array.FindIndex(m_skillInfos, skill => skill?.mainSkillUId == mainSkillUid);
        if (index >= 0)
        {
            m_skillInfos[index] = null;
        }
    }

    /// <summary>Exchanges what two slots hold. Each store then refreshes the skill that has left its slot: the first that of a, the second that of b.</summary>
    public void SwapSkill(int a, VarStore? addStore, int b, VarStore? removeStore)
    {
        if (count == 0)
        {
            return;
        }
        (m_skillInfos[a], m_skillInfos[b]) = (m_skillInfos[b], m_skillInfos[a]);
        if (addStore is not null)
        {
            m_skillInfos[b]?.ReadStore(addStore);
        }
        if (removeStore is not null)
        {
            m_skillInfos[a]?.ReadStore(removeStore);
        }
    }

    /// <summary>Refreshes the slot that holds the item.</summary>
    public void ReadSingleVarStore(long mainSkillUid, VarStore store) => GetSkill(mainSkillUid)?.ReadStore(store);

    public UsedSkill? GetSkill(long mainSkillUid)
    {
        foreach (UsedSkill? skill in m_skillInfos)
        {
            if (skill is not null && skill.mainSkillUId == mainSkillUid)
            {
                return skill;
            }
        }
        return null;
    }

    /// <summary>What the slot holds; none for an empty one.</summary>
    public UsedSkill? GetSkillByIndex(int index) => count == 0 ? null : m_skillInfos[index];

    public bool Contains(string skillId) => Array.Exists(m_skillInfos, skill => skill?.skillId == skillId);

    /// <summary>The first skill that can be cast with so much mana.</summary>
    /// <param name="slots">How many slots to look at.</param>
    public bool TryGetSkill([NotNullWhen(true)] out UsedSkill? skill, int surplusMp, int slots = int.MaxValue)
    {
        foreach (UsedSkill? candidate in m_skillInfos.AsSpan(0, Math.Min(slots, count)))
        {
            if (candidate is { skillId.Length: > 0, active: false } && candidate.skillProp.needMP <= surplusMp)
            {
                skill = candidate;
                return true;
            }
        }
        skill = null;
        return false;
    }

    /// <summary>Ends the cooldowns of all skills.</summary>
    public void Reset()
    {
        foreach (UsedSkill? skill in m_skillInfos)
        {
            skill?.Reset();
        }
    }

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle() => m_skillInfos = [];
}
