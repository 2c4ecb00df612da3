namespace GameLogic.Screens;

public class MapChooseNormalPanelService : PanelService<MapChooseNormalPanel>
{
    protected override void Listen() => On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<MapChooseNormalPanelService>());
}
