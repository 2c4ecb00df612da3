/*
 * Uses the target search of PlayerAttack under the cooldown of CooldownAttack, unchanged.
 */
namespace GameLogic.Client;

public class PartnerAttack : CooldownAttack;
