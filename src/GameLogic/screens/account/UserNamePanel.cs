using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Asks for the hero's name. It stays until the game server has accepted a name.</summary>
public class UserNamePanel() : SharpIPanel("UserNamePanel")
{
    /// <summary>The player wants this name: int64 player, string name.</summary>
    public const int USERNAMEPANEL_CHANGE_NAME = 10001;

    // Numbers of texts for the player.
    private const int EMPTY = 1006;
    private const int FORBIDDEN_WORD = 1007;

    private CInputField? m_inpUserName;

    public override void OnStart()
    {
        m_inpUserName = GetChild<CInputField>("Root/UIImage/InputUserName");
        m_inpUserName!.Submitted.Add(_ => OnClickBtnOKbgHandler());
        BindButtonClick("Root/UIImage/btnOKbg", OnClickBtnOKbgHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        if (UnitManager.Ins.playerProp is { } prop)
        {
            m_inpUserName!.text = prop.userName;
        }
        m_inpUserName!.ActivateInputField();
    }

    private void OnClickBtnOKbgHandler()
    {
        // Whatever is wrong with the name, the player can type on.
        m_inpUserName!.ActivateInputField();
        string name = m_inpUserName.text;
        int error = name.Length == 0 ? EMPTY : API.Text.FindSensitiveWords(name) ? FORBIDDEN_WORD : 0;
        if (error != 0)
        {
            API.CommonUI.ShowSystemError(error);
            return;
        }
        long playerId = StringUtils.LongParse(UnitManager.Ins.playerProp?.uniqueId, 0);
        DispatchEvent(USERNAMEPANEL_CHANGE_NAME, VarStore.CreateVarStore().AddInt64(playerId).AddString(name));
    }
}
