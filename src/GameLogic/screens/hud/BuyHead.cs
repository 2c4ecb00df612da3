namespace GameLogic.Screens;

/// <summary>Lets the player buy from somebody.</summary>
public class BuyHead() : BaseTipHead("BuyHead", "Root/btnBuy")
{
    protected override void OnClickHandler()
    {
        if (m_triggerId is TriggerId.NPC_Talk_Wizard or TriggerId.NPC_Talk_Cloth_Boss)
        {
            API.CommonUI.ShowFailedUIText("UI_MainPanel_NotOpen");
        }
    }
}
