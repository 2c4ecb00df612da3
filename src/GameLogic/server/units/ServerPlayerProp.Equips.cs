namespace GameLogic.Server;

// What the hero wears, a piece for each place. Each brings its bonuses as a buff, and some bring another buff.
public partial class ServerPlayerProp
{
    private readonly Dictionary<EquipType, ServerEquip> m_equips = [];

    public IReadOnlyDictionary<EquipType, ServerEquip> equips => m_equips;

    /// <summary>Puts a piece on, in the place of what the hero wore there.</summary>
    public void AddEquip(ServerEquip equip)
    {
        m_equips.TryGetValue(equip.equipType, out ServerEquip? worn);
        m_equips[equip.equipType] = equip;
        if (worn is not null)
        {
            RemoveEquipBuff(worn);
        }
        equip.LoadBuff(uniqueId);
        AddBuff(equip.attrPackBuff!);
        AddExtraBuff(equip);
    }

    public void RemoveEquip(ServerEquip equip)
    {
        if (!m_equips.TryGetValue(equip.equipType, out ServerEquip? worn))
        {
            return;
        }
        if (worn != equip)
        {
            LogUtils.Error("PlayerProp::RemoveEquip equip not found.");
            return;
        }
        // Of equal buffs only one lies on the hero, so another piece may have given way to this one.
        bool isShared = equip.equipBuff is ServerNormalBuff;
        RemoveEquipBuff(equip);
        m_equips.Remove(equip.equipType);
        if (isShared && m_equips.Values.FirstOrDefault(other => other.info.extraBuff == equip.info.extraBuff) is { equipBuff: null } heir)
        {
            heir.LoadExtraBuff(uniqueId);
            AddExtraBuff(heir);
        }
    }

    public void ClearEquips()
    {
        foreach (ServerEquip equip in m_equips.Values)
        {
            RemoveEquipBuff(equip);
        }
        m_equips.Clear();
    }

    public ServerEquip? GetEquip(long equipUid) => m_equips.Values.FirstOrDefault(equip => equip.uniqueId == equipUid);

    private void AddExtraBuff(ServerEquip equip)
    {
        if (equip.equipBuff is { } extra)
        {
            AddBuff(extra);
            ServerBuffFactory.Ins.RecycleRefused(extra);
        }
    }

    private void RemoveEquipBuff(ServerEquip equip)
    {
        RemoveBuff(equip.attrPackBuff);
        RemoveBuff(equip.equipBuff);
        equip.UnLoadBuff();
    }
}
