namespace GameLogic.Screens;

public class TransitionPanelService : PanelService<TransitionPanel>
{
    /// <summary>The cover is up when this returns.</summary>
    protected override TransitionPanel? ShowPanel(VarStore? varStore) => API.Gui.ShowPanelHighestSynch<TransitionPanel>(varStore);
}
