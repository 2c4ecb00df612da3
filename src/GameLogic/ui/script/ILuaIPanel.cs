namespace GameLogic.UI;

/// <summary>What the script of a panel or sub-panel offers.</summary>
public interface ILuaIPanel
{
    /// <summary>Runs once, when the panel is loaded; gives the script's own data.</summary>
    LuaTable? OnStart();

    void OnShow(VarStore? varStore);

    void OnHide();

    void OnDestroy();
}
