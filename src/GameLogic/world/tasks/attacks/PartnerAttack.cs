namespace GameLogic.Client;

/// <summary>A partner strikes.</summary>
public class PartnerAttack : CooldownAttack;
