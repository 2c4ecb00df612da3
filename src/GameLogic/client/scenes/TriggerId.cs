namespace GameLogic.Client;

/// <summary>The areas of the town in which something happens.</summary>
public enum TriggerId
{
    FightScenePortal_Normal,
    FightScenePortal_Low_Equip,
    FightScenePortal_High_Equip,
    FightScenePortal_Low_SkillItem,
    FightScenePortal_High_SkillItem,
    ManualScenePortal,
    NPC_Talk_Village_Chief,
    NPC_Talk_Cloth_Boss,
    NPC_Talk_Tiger,
    NPC_Talk_Wizard,
}
