namespace GameLogic.Server;

/// <summary>Where the player's items are. The game server does not know, so it is saved on this device.</summary>
public class ServerLocatManager : Singler<ServerLocatManager>, ISingler
{
    private SerializerDic<long, LocatType> m_serializerDic = [];

    public virtual void OnInit()
    {
    }

    public void Load(long playerUid) => m_serializerDic = PlayerStorage.Load<SerializerDic<long, LocatType>>("LocatManager", playerUid);

    /// <summary>The saved location; the bag when there is none.</summary>
    public LocatType Get(long itemUid) => m_serializerDic.TryGetValue(itemUid, out LocatType locatType) ? locatType : LocatType.Bag;

    public void Set(ServerItemInfo? item, LocatType locatType)
    {
        if (item is not null)
        {
            SetTemp(item, locatType);
            Set(item.uniqueId, locatType);
        }
    }

    public void Set(long itemUid, LocatType locatType)
    {
        if (!m_serializerDic.TryGetValue(itemUid, out LocatType saved) || saved != locatType)
        {
            m_serializerDic[itemUid] = locatType;
            m_serializerDic.SetDataDirty();
        }
    }

    /// <summary>Moves the item without saving it.</summary>
    public void SetTemp(ServerItemInfo? item, LocatType locatType)
    {
        if (item is not null)
        {
            item.locatType = locatType;
        }
    }

    public void Remove(ServerItemInfo item)
    {
        if (m_serializerDic.ContainsKey(item.uniqueId))
        {
            m_serializerDic.Remove(item.uniqueId);
        }
    }

    /// <summary>Forgets the player. His storage is not cleared, for that would be saved.</summary>
    public void Reset() => m_serializerDic = [];
}
