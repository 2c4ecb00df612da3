namespace Velmora.BasicLib.Store;

/// <summary>
/// What every event carries: a list of typed values that the receiver reads in the order in which the sender added them.
/// A sender gives the store up with the send; whoever wants to keep it clones it. One thread uses a store at a time.
/// </summary>
public partial class VarStore() : CellList<VarStore>(8), IDestroied
{
    private static readonly VarStorePool<VarStore> s_varStores = new(null, static store => store.Clear());

    public virtual bool destroied { get; set; }

    public static VarStore CreateVarStore()
    {
        VarStore store = s_varStores.Get();
        store.Clear();
        return store;
    }

    /// <summary>Gives the store back with all its cells. A store that is back already is left alone.</summary>
    public static void CollectVarStore(VarStore? varStore)
    {
        if (varStore is not null)
        {
            s_varStores.Release(varStore);
        }
        else if (Define.IsEditor)
        {
            throw new InvalidOperationException("CObjectPools::CheckExist element = ");
        }
        else
        {
            LogUtils.Error("VarStore::CollectVarStore element = ");
        }
    }

    public void Destroy() => CollectVarStore(this);

    /// <summary>The kind of the cell at the index, one of <see cref="VarType"/>.</summary>
    public byte GetVarType(int index) => GetVar(index)?.GetVarType() ?? VarType.VT_NONE;

    /// <summary>Puts another cell in the place of one, which is destroyed.</summary>
    public VarStore SetVar(int iIndex, IVar var)
    {
        if (GetVar(iIndex) is { } old)
        {
            old.Destroy();
            m_params[iIndex] = var;
        }
        return this;
    }

    public void Insert(IVar var, int Position) => m_params.Insert(Position, var);

    public bool Remove(int index)
    {
        if (GetVar(index) is null)
        {
            return false;
        }
        m_params.RemoveAt(index);
        return true;
    }

    /// <summary>Takes out the last cell, which then belongs to the caller.</summary>
    public IVar? PopVar()
    {
        IVar? last = GetVar(m_params.Count - 1);
        if (last is not null)
        {
            m_params.RemoveAt(m_params.Count - 1);
        }
        return last;
    }
}
