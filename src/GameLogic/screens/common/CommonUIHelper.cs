namespace GameLogic.Screens;

/// <summary>
/// The prompts that any part of the game can show: message boxes, tips, running lamps, waiting, loading, and the cover
/// that hides a change of scene. All but the cover are scripts, which get their payloads from here.
/// </summary>
public partial class CommonUIHelper : ISingler
{
    public const string WaitPopPanelService = "WaitPop/WaitPopPanelService";
    public const string LoadingPanelService = "Loading/LoadingPanelService";

    private float m_curProgressValue;

    /// <summary>Runs when a wait has lasted too long.</summary>
    public delegate void WaitCallBack();

    /// <summary>The services of all prompts.</summary>
    public CommonService CommonUIService { get; } = new();

    /// <summary>Keeps the player from doing anything until <see cref="CloseWaitPanel"/>, or tells him something else while he waits.</summary>
    public void OpenWaitPanel(int iTime, string strTips, WaitCallBack? fnTimeOut)
    {
        VarStore varStore = VarStore.CreateVarStore().AddInt(iTime).AddString(strTips).AddDelegate(fnTimeOut);
        if (CommonUIService.LuaStateRunning(WaitPopPanelService))
        {
            API.GameEvent.Send(GameEventId.UPDATE_WAIT_POP_PANEL_CONTENT, varStore);
        }
        else
        {
            LuaOpen(WaitPopPanelService, varStore);
        }
    }

    public void CloseWaitPanel() => CloseRunning(WaitPopPanelService);

    /// <summary>Shows the loading screen; one that is there goes on.</summary>
    public void StartLoading()
    {
        if (!CommonUIService.LuaStateRunning(LoadingPanelService))
        {
            m_curProgressValue = 0f;
            CommonUIService.LuaOpen(LoadingPanelService);
        }
    }

    /// <summary>Says how much is loaded, from 0 to 1. Nothing happens while there is no loading screen.</summary>
    public void SetLoadProgress(float value)
    {
        if (value > 0f && CommonUIService.LuaStateRunning(LoadingPanelService))
        {
            SetLoadingValue(Maths.Clamp01(value));
        }
    }

    /// <summary>Tells everybody how much is loaded. It never becomes less.</summary>
    public void SetLoadingValue(float value)
    {
        if (value > m_curProgressValue)
        {
            m_curProgressValue = value;
            API.GameEvent.Send(GameEventId.LOAD_PROGRESS, VarStore.CreateVarStore().AddFloat(Maths.Clamp01(value)));
        }
    }

    public void StopLoading()
    {
        SetLoadProgress(1f);
        CloseRunning(LoadingPanelService);
    }

    /// <summary>Covers everything at once.</summary>
    public void ShowTransition()
    {
        if (!CommonUIService.StateRunning<TransitionPanelService>())
        {
            CommonUIService.Open<TransitionPanelService>(null);
        }
    }

    public void HideTransition()
    {
        if (CommonUIService.StateRunning<TransitionPanelService>())
        {
            CommonUIService.Close<TransitionPanelService>();
        }
    }

    /// <summary>Closes the prompt of a script's service.</summary>
    public void LuaClose(string luaName) => CommonUIService.LuaClose(luaName);

    /// <summary>Closes all prompts.</summary>
    public void Close()
    {
        CommonUIService.StopAllService();
        CommonUIService.DestroyAllService();
    }

    public virtual void OnInit()
    {
    }

    // Nothing happens in these; scripts may replace them.
    public void Init()
    {
    }

    public void InitDelayService()
    {
    }

    public void Reset()
    {
    }

    public void OnSceneLoading()
    {
    }

    private void LuaOpen(string luaName, VarStore varStore)
    {
        CommonUIService.LuaOpen(luaName, varStore);
        varStore.Destroy();
    }

    private void CloseRunning(string luaName)
    {
        if (CommonUIService.LuaStateRunning(luaName))
        {
            LuaClose(luaName);
        }
    }
}
