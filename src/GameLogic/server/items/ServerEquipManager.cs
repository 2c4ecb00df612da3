using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Server;

/// <summary>What the hero wears, one piece of each kind, and what that does to his numbers and his skills.</summary>
public class ServerEquipManager : Singler<ServerEquipManager>, ISingler
{
    private readonly Dictionary<EquipType, ServerEquip> m_equips = [];

    /// <summary>None until the hero is there.</summary>
    private ServerPlayerProp? m_playerProp;

    private ServerUsedSkillGroupStorage? m_playerSkillGroup;

    public virtual void OnInit()
    {
    }

    /// <summary>Forgets all pieces and the hero with them.</summary>
    public void Reset()
    {
        m_equips.Clear();
        m_playerProp = null;
        m_playerSkillGroup = null;
    }

    /// <summary>Puts on a piece that the hero wore when he left the game; false when he wears another of its kind already.</summary>
    public bool Add(ServerEquip equip)
    {
        if (!m_equips.TryAdd(equip.equipType, equip))
        {
            return false;
        }
        ServerLocatManager.Ins.Set(equip, LocatType.Use);
        return true;
    }

    public ServerEquip? Get(long uniqueId) => m_equips.Values.FirstOrDefault(equip => equip.uniqueId == uniqueId);

    /// <summary>Puts a piece on. Whether he may wear it is the caller's to ask, as is putting the old one into the bag.</summary>
    /// <returns>Whether it took the place of another one.</returns>
    public bool WearEquip(ServerEquip equip, [NotNullWhen(true)] out ServerEquip? old)
    {
        if (m_equips.TryGetValue(equip.equipType, out old))
        {
            ServerLocatManager.Ins.Set(old, LocatType.UnUse);
            m_playerProp?.RemoveEquip(old);
            m_playerSkillGroup?.RemoveEquip(old);
        }
        ServerLocatManager.Ins.Set(equip, LocatType.Use);
        m_equips[equip.equipType] = equip;
        m_playerProp?.AddEquip(equip);
        m_playerSkillGroup?.AddEquip(equip);
        Refresh();
        return old is not null;
    }

    /// <summary>Takes a piece off. The caller puts it into the bag.</summary>
    public void Remove(ServerEquip equip)
    {
        m_playerProp?.RemoveEquip(equip);
        m_playerSkillGroup?.RemoveEquip(equip);
        Refresh();
        if (m_equips.Remove(equip.equipType))
        {
            ServerLocatManager.Ins.Set(equip, LocatType.UnUse);
        }
    }

    /// <summary>Gives a hero who has just come into the game what his pieces do, the attack of his weapon included.</summary>
    public void InitPlayer(ServerPlayerProp playerProp, ServerSkillLogic skillLogic)
    {
        API.Sdk.Umeng.ClearEquipGroupValue();
        Wear(playerProp, skillLogic);
        foreach ((EquipType equipType, ServerEquip equip) in m_equips)
        {
            if (equipType == EquipType.Weapon && ServerItemManager.Ins.CreateHiddenSkillItem(equip.info.normalSkill) is { } attack)
            {
                skillLogic.AddSkill(attack, ServerUsedSkillGroupStorage.NORMAL_ATTACK, 0f, out _);
            }
            API.Sdk.Umeng.SetEquipGroupValue((int)equipType, equip.itemId);
        }
        Refresh();
        API.Sdk.Umeng.CollectEquipGroup();
    }

    /// <summary>Gives the hero again what his pieces do, after he has lost all buffs.</summary>
    public void ResetPlayer(ServerPlayerProp playerProp, ServerSkillLogic skillLogic)
    {
        playerProp.ClearEquips();
        Wear(playerProp, skillLogic);
        Refresh();
    }

    private void Wear(ServerPlayerProp playerProp, ServerSkillLogic skillLogic)
    {
        m_playerProp = playerProp;
        m_playerSkillGroup = skillLogic.skillGroup as ServerUsedSkillGroupStorage;
        foreach (ServerEquip equip in m_equips.Values)
        {
            m_playerProp.AddEquip(equip);
            m_playerSkillGroup?.AddEquip(equip);
        }
    }

    /// <summary>The skills depend on the hero's numbers, so those come first.</summary>
    private void Refresh()
    {
        m_playerProp?.ForceUpdateBuffProp();
        m_playerSkillGroup?.RefreshFixedSkillBuff();
    }
}
