namespace GameLogic.Screens;

/// <summary>Lets the player talk to somebody.</summary>
public class TalkHead() : BaseTipHead("TalkHead", "Root/btnTalk")
{
    protected override void OnClickHandler() => DialoguePanelService.OpenRandom((int)m_triggerId);
}
