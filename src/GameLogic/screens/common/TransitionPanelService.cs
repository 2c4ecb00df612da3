namespace GameLogic.Screens;

public class TransitionPanelService : BaseService
{
    /// <summary>The cover is up when this returns.</summary>
    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        API.Gui.ShowPanelHighestSynch<TransitionPanel>(varStore);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        API.Gui.HidePanel<TransitionPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
        {
            return false;
        }
        API.Gui.DestroyPanel<TransitionPanel>();
        return true;
    }
}
