namespace GameLogic.Screens;

/// <summary>Plays one guide while everybody in the world waits; carries int guide.</summary>
public class GuidePanelService : PanelService<GuidePanel>
{
    private int m_guideId;

    public override bool Start(VarStore varStore)
    {
        if (varStore is null || !base.Start(varStore))
        {
            return false;
        }
        UnitManager.Ins.Pause();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        UnitManager.Ins.UnPause();
        GuidanceManager.Ins.OnScreenClosed();
        return true;
    }

    protected override GuidePanel? ShowPanel(VarStore? varStore)
    {
        m_guideId = varStore!.GetInt(0);
        // Inside this call, before the player can open a screen that would cover what the guide points at.
        return API.Gui.ShowPanelGuideSynch<GuidePanel>(varStore);
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnGuideFailedHandler);
        On(GuidePanel.GUIDE_FINISHED, OnGuideFinishedHandler);
    }

    private void OnGuideFailedHandler(VarStore varStore)
    {
        GuidanceManager.Ins.FailGuide(m_guideId);
        API.UIService.Close<GuidePanelService>();
    }

    private static void OnGuideFinishedHandler(VarStore varStore)
    {
        int guideId = varStore.GetInt();
        API.UIService.Close<GuidePanelService>();
        GuidanceManager.Ins.EndGuide(guideId);
    }
}
