namespace GameLogic.Screens;

/// <summary>The hand book. Its payload is the panel that opens it: string "MainPanel" in the town.</summary>
public class HandBookPanelService : PanelService<HandBookPanel>
{
    /// <summary>Opens it for the panel with this name.</summary>
    public static void Open(string opener) => API.UIService.OpenWith<HandBookPanelService>(VarStore.CreateVarStore().AddString(opener));

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<HandBookPanelService>());
        On(GameEventId.LOADED_NEXT_LEVEL_FINISHED, OnLoadedLevelHandler);
    }

    private void OnLoadedLevelHandler(VarStore varStore)
    {
        if (m_panel is { started: true } panel)
        {
            panel.ShowFight();
        }
    }
}
