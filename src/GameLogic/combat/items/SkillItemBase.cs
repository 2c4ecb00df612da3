/*
 * Gives skill items a common type above CItem, without members of its own.
 */
namespace GameLogic.Combat;

public abstract class SkillItemBase : CItem;
