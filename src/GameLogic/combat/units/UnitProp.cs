namespace GameLogic.Combat;

/// <summary>Who a unit is and its numbers, as the server inside the game has told them last. The client calculates none of them.</summary>
public partial class UnitProp : IPool
{
    // The events of units.
    public const int PROP_ADD_NORMAL_BUFF = 2000;
    public const int PROP_REMOVE_NORMAL_BUFF = 2001;
    public const int PROP_RESTORE_BUFF = 2002;
    public const int PROP_ADD_TRIGGER_BUFF = 2003;
    public const int PROP_REMOVE_TRIGGER_BUFF = 2004;
    public const int PROP_ADD_HP = 2005;
    public const int PROP_REDUCE_HP = 2006;
    public const int PROP_ADD_MP = 2007;
    public const int PROP_REDUCE_MP = 2008;
    public const int PROP_UNDEAD_TRIGGER_BUFF = 2009;
    public const int PROP_BLOCKDAMGE_TRIGGER_BUFF = 2010;
    public const int PROP_INVINCIBLE_TRIGGER_BUFF = 2011;
    public const int PROP_HITBACK_TRIGGER_BUFF = 2112;
    public const int PROP_REFRESH = 2113;
    public const int PROP_CLEAR_ALL_BUFF = 2114;
    public const int UNIT_DEAD = 2115;

    private readonly Numbers<Stat> m_stats = new();

    public string uniqueId { get; set; } = "";

    /// <summary>The unit's row in its table.</summary>
    public string configId { get; set; } = "";

    /// <summary>The asset of its figure.</summary>
    public string modelId { get; set; } = "";

    /// <summary>Takes over the record from the store's cursor on. Every kind of unit has more behind it.</summary>
    public virtual void ReadVarStore(VarStore varStore)
    {
        uniqueId = varStore.GetString();
        m_stats.ReadFrom(varStore);
    }

    /// <summary>Changes nothing: health comes with the server's answers.</summary>
    public void ResetHp()
    {
    }

    /// <inheritdoc cref="ResetHp"/>
    public void Reset()
    {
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

    public virtual void Recycle()
    {
    }
}
