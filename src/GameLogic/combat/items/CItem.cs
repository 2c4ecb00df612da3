using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>What the client knows of every item; the kinds of items have more.</summary>
public class CItem : IPool
{
    /// <summary>The key of its table row.</summary>
    public string itemId { get; set; } = "";

    public long uniqueId { get; set; }

    public ItemType itemType { get; set; }

    public LocatType locatType { get; set; }

    /// <summary>Takes over the whole item from the store's cursor on.</summary>
    public virtual void ReadStore(VarStore varStore) => ReadMiniStore(varStore);

    /// <summary>Takes over what every item's store begins with, and no more.</summary>
    public void ReadMiniStore(VarStore varStore)
    {
        itemType = (ItemType)varStore.GetEnum();
        uniqueId = varStore.GetInt64();
        itemId = varStore.GetString();
        locatType = (LocatType)varStore.GetEnum();
    }

    public virtual void Allocate()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Recycle()
    {
        uniqueId = 0;
        itemId = "";
    }
}
