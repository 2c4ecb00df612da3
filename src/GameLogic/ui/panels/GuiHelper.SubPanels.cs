using System.Diagnostics.CodeAnalysis;

namespace GameLogic.UI;

// The sub-panels of script panels, for scripts. What goes wrong is logged.
public partial class GuiHelper
{
    /// <summary>Shows the sub-panel that the parent's sub-frame has under this number. The payload stays the caller's.</summary>
    public LuaSubIPanel? ShowSubPanel(int subIndex, LuaIPanel? parent, VarStore? varStore = null) =>
        Guard("", () => m_guiSystem.ShowSubPanel(subIndex, parent, varStore));

    public void HideSubPanel(LuaIPanel parent, string subName) =>
        Guard($"GuiHelper::HideSubPanel SubName = {subName} Exception = ", () => m_guiSystem.HideSubPanel(parent, subName));

    public void HideSubPanel(LuaSubIPanel? subPanel)
    {
        if (subPanel is not null)
        {
            Guard($"GuiHelper::HideSubPanel SubName = {subPanel.SubPrefabID} Exception = ", () => m_guiSystem.HideSubPanel(subPanel.UniqueId));
        }
    }

    public void DestroySubPanel(LuaSubIPanel? subPanel)
    {
        if (subPanel is not null)
        {
            DestroySubPanel(subPanel.UniqueId);
        }
    }

    /// <param name="subName">The sub-panel's key, see <see cref="LuaSubIPanel.UniqueId"/>.</param>
    public void DestroySubPanel(string subName) => Guard("", () => m_guiSystem.DestroySubPanel(subName));

    /// <summary>Destroys the sub-panels of a panel. They do not go by themselves.</summary>
    public void DestroyAllSubPanel(LuaIPanel? parent) =>
        Guard($"GuiHelper::DestroyAllSubPanel PrefabID = {parent?.prefabID} Exception = ", () => m_guiSystem.DestroyAllSubPanel(parent));

    public bool HasSubPanel(LuaIPanel parent, string subName) =>
        Guard($"GuiHelper::HasSubPanel SubName = {subName} Exception = ", () => m_guiSystem.HasSubPanel(parent, subName));

    public bool HasSubPanel(int subIndex, LuaIPanel? parent) =>
        Guard($"GuiHelper::HasSubPanel subIndex = {subIndex} Exception = ", () => m_guiSystem.HasSubPanel(subIndex, parent));

    /// <summary>The sub-panel of this name in the parent, unless it is still loading.</summary>
    public bool TryGetSubPanel(LuaIPanel parent, string subName, [NotNullWhen(true)] out LuaSubIPanel? subPanel)
    {
        subPanel = Guard($"GuiHelper::TryGetSubPanel SubName = {subName} Exception = ", () => m_guiSystem.TryGetSubPanel(parent, subName, out LuaSubIPanel? found) ? found : null);
        return subPanel is not null;
    }

    private static void Guard(string label, Action act) => Guard<object>(label, () =>
    {
        act();
        return null;
    });
}
