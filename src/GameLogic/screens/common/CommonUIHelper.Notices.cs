using GameLogic.UI;

namespace GameLogic.Screens;

// Message boxes, tips and running lamps. Each has one panel; while that is open, further notices go to it.
public partial class CommonUIHelper
{
    private const string NORPOP_PANEL = "NorPopPanel";
    private const string TIPS_PANEL = "SystemTipsPanel";
    private const string LAMP_PANEL = "SystemBroadCastPanel";
    private const string NORPOP_SERVICE = "NorPop/NorPopPanelService";
    private const string TIPS_SERVICE = "SystemTips/SystemTipsPanelService";
    private const string LAMP_SERVICE = "SystemBroadCast/SystemBroadCastPanelService";

    /// <summary>Whether a message box waits for the player.</summary>
    public bool isAsking => CommonUIService.LuaStateRunning(NORPOP_SERVICE);

    /// <summary>Asks the player something, or tells him something that he has to confirm.</summary>
    /// <param name="mType">A number of <see cref="PopWindowType"/>.</param>
    public void ShowMsgBox(
        string strContext, int mType, Action<VarStore?>? okCall = null, VarStore? okParams = null, Action<VarStore?>? cancelCall = null, VarStore? cancelParams = null, VarStore? otherParams = null)
    {
        MsgBoxData box = new(mType, strContext, okCall, okParams, cancelCall, cancelParams, otherParams);
        Notify(NORPOP_PANEL, NORPOP_SERVICE, VarStore.CreateVarStore().AddObject(box));
    }

    /// <summary>Lets a short text float by.</summary>
    public void ShowSystemText(string strContext, LuaColorEnum mColorEnum) => ShowSystemText(strContext, (int)mColorEnum);

    /// <inheritdoc cref="ShowSystemText(string,LuaColorEnum)"/>
    public void ShowSystemText(string strContext, int mColorEnum) => FunctionTipsSystem(Notice(BroadCastSystemType.SystemTips, mColorEnum, strContext));

    /// <summary>The same for a payload that is ready.</summary>
    public void FunctionTipsSystem(VarStore varStore) => Notify(TIPS_PANEL, TIPS_SERVICE, varStore);

    /// <summary>Tells by the key of a text that something did not work.</summary>
    public void ShowFailedUIText(string uistring) => ShowSystemText(API.Text.GetUIString(uistring), LuaColorEnum.Yellow);

    /// <summary>Tells by the key of a text that something has worked.</summary>
    public void ShowSucceedUIText(string uistring) => ShowSystemText(API.Text.GetUIString(uistring), LuaColorEnum.GrassGreen);

    /// <summary>Tells what an error code means. A negative one means nothing to players.</summary>
    public void ShowSystemError(int result)
    {
        if (result < 0)
        {
            LogUtils.Error(Environment.StackTrace);
            return;
        }
        string text = API.Text.GetSysString($"ErrorCode{result}");
        // The bool marks the text as bad news, which the usual colour does not show.
        FunctionTipsSystem(Notice(BroadCastSystemType.SystemTips, (int)LuaColorEnum.Null, text).AddBool(true));
        LogUtils.Warning(text);
    }

    /// <summary>Lets a text run across the top of the screen.</summary>
    public void PlaySystemRunningLamp(string strContext, LuaColorEnum mColorEnum) => PlaySystemRunningLamp(strContext, (int)mColorEnum);

    /// <inheritdoc cref="PlaySystemRunningLamp(string,LuaColorEnum)"/>
    public void PlaySystemRunningLamp(string strContext, int mColorEnum) => RunningLampSystem(Notice(BroadCastSystemType.SystemBroadCast, mColorEnum, strContext));

    /// <inheritdoc cref="PlaySystemRunningLamp(string,LuaColorEnum)"/>
    public void PlayRoomRunningLamp(string strContext, LuaColorEnum mColorEnum) => PlayRoomRunningLamp(strContext, (int)mColorEnum);

    /// <inheritdoc cref="PlaySystemRunningLamp(string,LuaColorEnum)"/>
    public void PlayRoomRunningLamp(string strContext, int mColorEnum) => RunningLampSystem(Notice(BroadCastSystemType.RoomBroadCast, mColorEnum, strContext));

    /// <inheritdoc cref="PlaySystemRunningLamp(string,LuaColorEnum)"/>
    public void PlayPembRunningLamp(string strContext, LuaColorEnum mColorEnum) => PlayPembRunningLamp(strContext, (int)mColorEnum);

    /// <inheritdoc cref="PlaySystemRunningLamp(string,LuaColorEnum)"/>
    public void PlayPembRunningLamp(string strContext, int mColorEnum) => RunningLampSystem(Notice(BroadCastSystemType.PembBroadCast, mColorEnum, strContext));

    /// <summary>The same for a payload that is ready.</summary>
    public void RunningLampSystem(VarStore varStore) => Notify(LAMP_PANEL, LAMP_SERVICE, varStore);

    private static VarStore Notice(BroadCastSystemType kind, int color, string text) =>
        VarStore.CreateVarStore().AddInt((int)kind).AddInt(color).AddString(text);

    /// <summary>Gives a payload to a prompt's panel, or opens the prompt with it.</summary>
    private void Notify(string panelName, string luaName, VarStore varStore)
    {
        if (API.Gui.TryGetPanel(panelName, out BaseIPanel? panel))
        {
            panel.DispatchEvent(DisEventDefine.EVENT_NOTICE, varStore);
        }
        else if (API.Gui.GetCurrentShowPanles().Contains(panelName))
        {
            NotifyWhenLoaded(panelName, luaName, varStore);
        }
        else
        {
            // A service without a panel has failed to load it.
            CloseRunning(luaName);
            LuaOpen(luaName, varStore);
        }
    }

    private void NotifyWhenLoaded(string panelName, string luaName, VarStore varStore)
    {
        BaseService? service = CommonUIService.LuaGet(luaName);
        API.Next.Next(_ =>
        {
            // A prompt that was closed meanwhile drops the notices that waited for it.
            if (CommonUIService.LuaGet(luaName) == service)
            {
                Notify(panelName, luaName, varStore);
            }
            else
            {
                varStore.Destroy();
            }
        }, null);
    }
}
