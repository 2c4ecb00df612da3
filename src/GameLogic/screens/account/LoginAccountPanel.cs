using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Asks for the account. What is entered is kept for the next time, unless its form is wrong.</summary>
public class LoginAccountPanel() : SharpIPanel("LoginAccountPanel")
{
    /// <summary>The player logs in: string account, string password.</summary>
    public const int LOGIN_ACCOUNT_SURE = 10001;

    // Numbers of texts for the player.
    private const int BAD_USER_NAME = 1003;
    private const int BAD_PASSWORD = 1004;
    private const int EMPTY = 1005;

    private CInputField? m_inpAccount;
    private CInputField? m_inpPassword;

    public override void OnStart()
    {
        m_inpAccount = GetChild<CInputField>("Root/UIImage/InputAccount");
        m_inpPassword = GetChild<CInputField>("Root/UIImage/InputPassword");
        BindButtonClick("Root/UIImage/btnCancelbg", OnClickBtnGuestHandler);
        BindButtonClick("Root/UIImage/btnOKbg", OnClickBtnOKbgHandler);
        BindButtonClick("mask", () => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null));
        BindButtonClick("Root/UIImage/Head/btnClose", () => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null));
        if (!GameDefine.IsGuest())
        {
            m_inpAccount!.text = GameDefine.GetAccount();
            m_inpPassword!.text = GameDefine.GetPassword();
        }
        base.OnStart();
    }

    private void OnClickBtnOKbgHandler()
    {
        string password = m_inpPassword!.text, account = m_inpAccount!.text;
        int error =
            account.Length == 0 || password.Length == 0 ? EMPTY
            : !RegexUtils.IsUserName(account) ? BAD_USER_NAME
            : !RegexUtils.IsPassWord(password) ? BAD_PASSWORD
            : 0;
        if (error != 0)
        {
            API.CommonUI.ShowSystemError(error);
            return;
        }
        Login(account, password, guest: 0);
    }

    /// <summary>Guests are known by their device.</summary>
    private void OnClickBtnGuestHandler() => Login(Define.DeviceId, Define.DeviceId, guest: 1);

    private void Login(string account, string password, int guest)
    {
        GameDefine.SetAccount(account);
        GameDefine.SetPassword(password);
        GameDefine.SetGuest(guest);
        DispatchEvent(LOGIN_ACCOUNT_SURE, VarStore.CreateVarStore().AddString(account).AddString(password));
    }
}
