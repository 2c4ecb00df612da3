namespace GameLogic.Screens;

/// <summary>The tip about a skill that the player owns.</summary>
public class SkillTipPanel() : SkillTipBasePanel("SkillTipPanel");
