using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>An item that is used up.</summary>
public class ServerPropsInfo : ServerItemInfo
{
    /// <summary>What using it does, see <see cref="PropsInfo.useType"/>.</summary>
    public enum UseType : byte
    {
        CREATE_EQUIP,
    }

    public ServerPropsInfo()
    {
    }

    public ServerPropsInfo(ProtoPropsInfo record) : base(record.UniqueId, record.ItemId, record.LocatType)
    {
    }

    public override ItemType itemType => ItemType.Props;

    /// <summary>The item's row; an empty one when the table no longer has it.</summary>
    public PropsInfo propsInfo { get; private set; } = new();

    public bool Create(string propsId)
    {
        itemId = propsId;
        return Load();
    }

    /// <summary>Has the game server use it up. Nothing happens when this kind of use is not known here.</summary>
    public void UseProp()
    {
        if (isKnown && propsInfo.useType == (byte)UseType.CREATE_EQUIP)
        {
            new ServerPropsUseCreateEquipRule().Start(this);
        }
    }

    protected override bool FindRows()
    {
        if (API.Serializer.GetSerializer<PropsSerializer>()!.GetPropsInfo(itemId) is not { } info)
        {
            LogUtils.Warning("ServerPropsInfo::Load failed , itemId = ", itemId);
            return false;
        }
        propsInfo = info;
        return true;
    }
}
