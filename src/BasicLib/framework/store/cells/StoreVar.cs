namespace Velmora.BasicLib.Store;

/// <summary>A cell that owns a store.</summary>
public class StoreVar : VarCell<StoreVar, VarStore?>
{
    public override byte GetVarType() => VarType.VT_VARSTORE;

    /// <summary>Empties the store, which stays in the cell.</summary>
    public override void Clear() => m_value?.Clear();

    public override void Destroy()
    {
        // Let go of the store first: once the cell is back in its pool, another thread may fill it.
        VarStore? nested = m_value;
        m_value = null;
        base.Destroy();
        nested?.Destroy();
    }

    public override void SetStore(VarStore? varStore) => m_value = varStore;

    public override VarStore? GetStore() => m_value;
}
