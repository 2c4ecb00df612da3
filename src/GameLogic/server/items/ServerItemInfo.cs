using System.Runtime.CompilerServices;

namespace GameLogic.Server;

/// <summary>
/// An item: one that the player owns, as the game server has sent it, or one that the game makes by itself for a preview or for
/// a skill that nobody owns. Items with the same unique id are equal.
/// </summary>
public abstract class ServerItemInfo
{
    /// <summary>The upper bits of an id name the server that made the item, and no game server has this number.</summary>
    private const long MADE_HERE = 32767L << 48;

    private static ushort s_count;

    /// <summary>Makes an item here, with an id of its own.</summary>
    protected ServerItemInfo() => uniqueId = MADE_HERE | DateTimeOffset.UtcNow.ToUnixTimeSeconds() << 16 | s_count++;

    protected ServerItemInfo(long uniqueId, string itemId, int locatType)
    {
        this.uniqueId = uniqueId;
        this.itemId = itemId;
        this.locatType = (LocatType)locatType;
    }

    public long uniqueId { get; }

    /// <summary>The key of its table row.</summary>
    public string itemId { get; protected set; } = "";

    public abstract ItemType itemType { get; }

    /// <summary>Where the item is. <see cref="ServerLocatManager"/> sets it, and saves it for those that the player owns.</summary>
    public LocatType locatType { get; internal set; }

    /// <summary>Whether the tables have the item. One that they have no longer lies in the bag until it is sold.</summary>
    public bool isKnown { get; private set; }

    /// <summary>Looks up the item's rows; false after a warning when one is missing.</summary>
    public bool Load() => isKnown = FindRows();

    /// <summary>All that the client knows of the item; the caller owns it.</summary>
    public virtual VarStore ToStore() => ToMiniStore();

    /// <summary>What every item's store begins with.</summary>
    public VarStore ToMiniStore() => VarStore.CreateVarStore().AddEnum(itemType).AddInt64(uniqueId).AddString(itemId).AddEnum(locatType);

    public override bool Equals(object? obj) => obj is ServerItemInfo other && other.uniqueId == uniqueId;

    /// <summary>That of the object, so a dictionary tells apart even equal items.</summary>
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    protected abstract bool FindRows();
}
