using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>A piece of equipment.</summary>
public class ServerEquip : ServerItemInfo
{
    private ServerBaseBuff? m_equipBuff;
    private int m_equipBuffId;

    public ServerEquip()
    {
    }

    public ServerEquip(ProtoEquipInfo record) : base(record.UniqueId, record.ItemId, record.LocatType) =>
        baseAndRandomAttr = new ServerEquipAttrPackInfo(record.AttrPackInfo ?? new ProtoEquipAttrPackInfo());

    public override ItemType itemType => ItemType.Equip;

    /// <summary>Its row; an empty one when it <see cref="ServerItemInfo.isKnown"/> no more.</summary>
    public EquipmentInfo info { get; private set; } = new();

    /// <summary>Where it is worn.</summary>
    public EquipType equipType => (EquipType)info.equipType;

    public ServerEquipAttrPackInfo baseAndRandomAttr { get; private set; } = new(new ProtoEquipAttrPackInfo());

    /// <summary>Adds the attributes to the numbers of whoever wears the piece; null while it is not worn.</summary>
    public ServerEquipBuff? attrPackBuff { get; private set; }

    /// <summary>The extra buff of a worn piece; null when it has none or the buff has ended by itself.</summary>
    public ServerBaseBuff? equipBuff => m_equipBuff?.uniqueId == m_equipBuffId ? m_equipBuff : null;

    /// <summary>Makes the piece from its row, with attributes of its own.</summary>
    public bool Create(string equipId)
    {
        itemId = equipId;
        if (!Load())
        {
            LogUtils.Warning("ServerEquip::Create equipId = ", equipId, " failed!");
            return false;
        }
        baseAndRandomAttr = new ServerEquipAttrPackInfo(ItemRolls.Attributes(info, Chance.Source));
        return true;
    }

    /// <summary>Makes the buffs that the wearer gets.</summary>
    /// <param name="triggerUid">The wearer.</param>
    public void LoadBuff(string triggerUid)
    {
        LoadExtraBuff(triggerUid);
        attrPackBuff = ServerBuffFactory.Ins.GetEquipBuff(triggerUid);
        attrPackBuff.Init(m_equipBuff?.buffInfo, baseAndRandomAttr);
    }

    /// <summary>Makes the <see cref="equipBuff"/> anew.</summary>
    internal void LoadExtraBuff(string triggerUid)
    {
        if (info.extraBuff.Length > 0)
        {
            m_equipBuff = ServerBuffFactory.Ins.Get(info.extraBuff, triggerUid);
            // The buff may end by itself and lie on another unit by the time that the piece is taken off.
            m_equipBuffId = m_equipBuff?.uniqueId ?? 0;
        }
    }

    /// <summary>Forgets both buffs, which lie on nobody any more.</summary>
    public void UnLoadBuff()
    {
        if (attrPackBuff is not null)
        {
            ServerBuffFactory.Ins.Recycle(attrPackBuff);
        }
        attrPackBuff = null;
        m_equipBuff = null;
    }

    public override VarStore ToStore()
    {
        VarStore store = ToMiniStore().AddEnum(equipType);
        baseAndRandomAttr.WriteStore(store);
        return store;
    }

    protected override bool FindRows()
    {
        if (API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId) is not { } row)
        {
            return false;
        }
        info = row;
        return true;
    }
}
