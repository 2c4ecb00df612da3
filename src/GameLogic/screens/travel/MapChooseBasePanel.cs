using GameLogic.Lua;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Where the player chooses a level behind one of the town's portals. Before he goes he is asked once more.</summary>
public abstract class MapChooseBasePanel(string name) : SharpIPanel(name)
{
    private CButton? m_btnStart;
    private CButton? m_btnClose;

    public override void OnStart()
    {
        m_btnStart = BindButtonClick("Root/BtnStart", OnClickStartHandler);
        m_btnClose = BindButtonClick("Root/BtnClose", OnClickCloseHandler);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnStart, OnClickStartHandler);
        UnBindButtonClick(m_btnClose, OnClickCloseHandler);
        base.OnDestroy();
    }

    protected abstract void OnClickStartHandler();

    /// <summary>Asks, and leads into the fight when the player agrees. The screen goes at once.</summary>
    protected void EnterLevel(FightMapType mapType, int level, bool isLoop)
    {
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("TriggerEnterPortal", [StringUtils.ToStringNonAlloc(level)]),
            (int)PopWindowType.Both,
            _ => API.GameEvent.Send(GameEventId.LEAVE_MAIN_SCENE, VarStore.CreateVarStore()
                .AddEnum(SceneType.FightScene).AddBool(false).AddEnum(mapType).AddInt(level).AddBool(isLoop)));
        OnClickCloseHandler();
    }

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
