namespace GameLogic.Screens;

/// <summary>All main skills of the player, for one of his slots.</summary>
public class MainSkillSelectPanel() : SkillSelectPanel<MainSkillCell>("MainSkillSelectPanel")
{
    /// <param name="uniqueId">What is in the slot now.</param>
    public void SetSkillInfos(List<SkillItemBase> items, long uniqueId) => ShowSkills(items, uniqueId);
}
