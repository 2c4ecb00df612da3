namespace GameLogic.Screens;

/// <summary>Lets the player buy from somebody.</summary>
public class BuyHead() : BaseTipHead("BuyHead", "Root/btnBuy")
{
    protected override void OnClickHandler()
    {
        if (m_triggerId == TriggerId.NPC_Talk_Cloth_Boss)
        {
            API.UIService.Open<EquipStorePanelService>(null);
        }
        else if (m_triggerId == TriggerId.NPC_Talk_Wizard)
        {
            API.UIService.Open<SkillStorePanelService>(null);
        }
    }
}
