using GameLogic.UI;
using Launch;

namespace GameLogic.Screens;

/// <summary>The first screen of the game: a way in, the news, and help when something is wrong.</summary>
public class LoginPanel() : SharpIPanel("LoginPanel")
{
    // What the player wants; all without a payload.
    public const int ENTER_GAME = 10001;
    public const int FIX_GAME = 10002;
    public const int SHOW_NOTICE = 10003;
    public const int CLICK_ACCOUNT = 10004;

    /// <summary>One tap more on the version switches the log.</summary>
    private const int TAPS_BEFORE_LOG = 10;

    /// <summary>The index of the animation in which the cover's picture disappears.</summary>
    private const int REVEAL = 0;

    private CText? m_txtVersion;
    private int m_clickLog;

    public override void OnStart()
    {
        BindButtonClick("Root/btnLogin", () => DispatchEvent(ENTER_GAME, null));
        m_txtVersion = GetChild<CText>("Root/version");
        BindButtonClick("Root/btnFix", () => DispatchEvent(FIX_GAME, null));
        BindButtonClick("Root/btnNotice", () => DispatchEvent(SHOW_NOTICE, null));
        CButton? account = BindButtonClick("Root/btnAccount", () => DispatchEvent(CLICK_ACCOUNT, null));
        BindButtonClick("Root/version", OnClickversionHandler);
        if (account != null && LaunchInfo.CurVersion == LaunchInfo.EnumVersion.Out)
        {
            UGUIUtility.SetActive(account, false);
        }
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        ShowVersion();
    }

    /// <summary>Takes the cover away from the scene behind.</summary>
    public void Reveal() => PlayPopup(REVEAL, null);

    private void ShowVersion()
    {
        int assets = BundleHelper.Version != 0 ? BundleHelper.Version : LaunchInfo.LocalAssetVersion;
        string version = $"App:{API.Sdk.Internal.GetVersionName()} Res:{Config.LocalVersion}.{assets}";
        string address = Config.AddressId ?? "";
        if (address.StartsWith("Dev", StringComparison.Ordinal))
        {
            version += ".DEV";
        }
        else if (address.StartsWith("Qa", StringComparison.Ordinal))
        {
            version += ".QA";
        }
        if (Define.IsLogEnable)
        {
            version += ".LOG";
        }
        if (m_txtVersion != null)
        {
            m_txtVersion.text = version;
        }
    }

    private void OnClickversionHandler()
    {
        if (++m_clickLog > TAPS_BEFORE_LOG)
        {
            m_clickLog = 0;
            Define.SetEnableLog(!Define.IsLogEnable);
            ShowVersion();
        }
    }
}
