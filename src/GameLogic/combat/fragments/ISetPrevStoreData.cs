namespace GameLogic.Combat;

/// <summary>A fragment that learns whom the one before it has hit.</summary>
public interface ISetPrevStoreData
{
    /// <param name="store">Object fragment that has hit, string unit; gone after the call.</param>
    void SetPrevStoreData(VarStore store);
}
