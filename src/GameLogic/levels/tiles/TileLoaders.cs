namespace GameLogic.Client;

/// <summary>Makes the pool of the squares on which one can stand.</summary>
public class TileBoxLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<TileBoxWarp>(template);
}

/// <summary>Makes the pool of one look of a square.</summary>
public class TileWarpLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<TileObjWarp>(template);
}

/// <summary>Makes the pool of the points at which monsters appear.</summary>
public class BirthWarpLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<BirthWarp>(template);
}
