namespace GameLogic.Client;

/// <summary>Makes the pool of an effect.</summary>
public class EffectWarpLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template) => MakePool<EffectWarp>(template);
}

/// <summary>Makes the pool of the hero's figure.</summary>
public class PlayerLoader : BaseWarpLoader
{
    protected override void MakePool(SceneObject template)
    {
        NavigationAgent? agent = template.GetComponent<NavigationAgent>();
        if (agent != null)
        {
            // Copies must not step onto the floor before they have a place.
            agent.Enabled = false;
        }
        MakePool<PlayerWarp>(template);
    }
}
