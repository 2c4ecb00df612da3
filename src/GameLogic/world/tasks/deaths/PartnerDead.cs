namespace GameLogic.Client;

/// <summary>A partner leaves, and his figure goes back to the pool.</summary>
public class PartnerDead : DeadBase
{
    protected override void Leave() => UnitManager.Ins.DestroyPartner(GetComponent<PartnerWarp>()!);
}
