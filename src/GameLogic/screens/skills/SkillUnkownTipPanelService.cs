using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Shows a skill by the record of a sample.</summary>
public class SkillUnkownTipPanelService : PanelService<SkillUnkownTipPanel>
{
    /// <summary>The card is drawn when it has opened; the caller may have given his record back by then.</summary>
    private VarStore? m_varStore;

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        m_varStore?.Destroy();
        m_varStore = null;
        return true;
    }

    public void SetSkillInfo(VarStore record)
    {
        if (m_panel is { } panel && panel.IsShow())
        {
            panel.SetSkillInfo(record);
        }
        else
        {
            LogUtils.Warning("SkillLocalTipPanelService::SetSkillInfo failed.");
        }
    }

    protected override SkillUnkownTipPanel? ShowPanel(VarStore? varStore)
    {
        m_varStore = VarStore.Clone(varStore);
        return base.ShowPanel(null);
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<SkillUnkownTipPanelService>());
        On(BaseIPanel.PANEL_POPUP_CALLBACK, _ =>
        {
            if (m_varStore is { } record)
            {
                record.position = 0;
                SetSkillInfo(record);
            }
        });
    }
}
