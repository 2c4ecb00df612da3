namespace GameLogic.UI;

// Which panels others hide, and when the world's camera is off.
public partial class GuiSystem
{
    private readonly PanelStack<BaseIPanel> m_stack = new();

    /// <summary>Lets the panels behind give way to one that was shown, or come back behind one that is hidden.</summary>
    public void CheckRenderer(BaseIPanel? panel, bool visible)
    {
        if (panel is null)
        {
            return;
        }
        if (visible)
        {
            ShowStack(m_stack, panel);
        }
        else
        {
            HideStack(m_stack, panel);
        }
    }

    public void ShowStack(PanelStack<BaseIPanel> stack, BaseIPanel panel)
    {
        if (!stack.Contains(panel))
        {
            stack.Push(panel);
            Arrange(stack, panel, occludes: Occludes(panel));
        }
    }

    public void HideStack(PanelStack<BaseIPanel> stack, BaseIPanel panel)
    {
        Arrange(stack, panel, occludes: false);
        stack.Remove(panel);
    }

    /// <summary>Switches the world's camera off while a panel covers everything, which it does when its opening has ended.</summary>
    public void CheckSceneState()
    {
        bool isCovered = false;
        foreach (BaseIPanel panel in m_guiLuaPanels.Values)
        {
            isCovered |= panel.viewData != null && panel.viewData.m_DisableScene && panel is { isOpen: true, isTweenning: false };
        }
        CameraManager.Ins.SetMainActive(!isCovered);
    }

    /// <summary>Goes through the panels behind this one: those that nothing occludes are shown, the others hidden.</summary>
    private static void Arrange(PanelStack<BaseIPanel> stack, BaseIPanel panel, bool occludes)
    {
        int own = stack.GetNextPosition(panel), position = stack.count;
        BaseIPanel? at = null;
        bool isOccluded = false;
        while (stack.NextBehind(ref position, ref at))
        {
            if (position < own && at!.isOpen == isOccluded)
            {
                _ = isOccluded ? at.HideTween() : at.ShowTween();
            }
            isOccluded |= position == own ? occludes : Occludes(at!);
        }
    }

    private static bool Occludes(BaseIPanel panel) => panel.viewData != null && panel.viewData.m_DisaleRendererOther;
}
