namespace GameLogic.Client;

/// <summary>The figure of somebody at the hero's side.</summary>
public class PartnerWarp : CreatureWarp
{
    public Partner partner { get; private set; } = null!;

    public override DynamicUnit unit => partner;

    public override void Instance()
    {
        partner = SceneObject.AddComponent<Partner>();
        base.Instance();
    }

    public override void Recycle()
    {
        partner.RemoveEventListeners();
        base.Recycle();
    }
}
