namespace GameLogic.Client;

/// <summary>Parameters that one task hands to the next, or that come from outside the tree. Whoever reads them releases them.</summary>
public sealed class SharedVarStore : SharedVariable<VarStore>
{
    /// <summary>Gives the store back to its pool and forgets it, or the next reader would get somebody else's.</summary>
    public void Release()
    {
        Value?.Destroy();
        Value = null;
    }

    public static implicit operator SharedVarStore(VarStore? value) => new() { Value = value };
}
