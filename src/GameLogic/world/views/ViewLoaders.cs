namespace GameLogic.Client;

/// <summary>Makes the pool of an effect.</summary>
public class EffectWarpLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<EffectWarp>(template);
}

/// <summary>Makes the pool of the hero's figure.</summary>
public class PlayerLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<PlayerWarp>(template);
}
