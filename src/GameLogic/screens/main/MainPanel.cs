/*
 * Ties the parts of the main screen together and turns taps into events, which MainPanelService
 * answers by opening screens. The constructor builds tables of handlers, OnStart finds the
 * children and binds the buttons, and OnShow subscribes to the player and the game before it draws
 * everything once. OnHide and OnDestroy undo this from the same tables. The handlers use children
 * such as the buff icons, so OnStart has to come before OnShow.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What the player needs in town and fight alike: how he is, what he has, what others write, and the way to all other screens.</summary>
public partial class MainPanel : SharpIPanel
{
    public static readonly int CLICK_HEAD = StringHash.Of("Click_Head");
    public static readonly int CLICK_IDLE_CONFIG = StringHash.Of("MainPanel_Click_Config");
    public static readonly int CLICK_BAG = StringHash.Of("MainPanel_Click_Bag");
    public static readonly int CLICK_SKILL = StringHash.Of("MainPanel_Click_Skill");
    public static readonly int MAINPANEL_SETTING = StringHash.Of("MainPanel_Click_Setting");
    public static readonly int CLICK_FRIEND_EVENT = StringHash.Of("MainPanel_Click_Friends");

    /// <summary>The fight's screen has a button for it, too.</summary>
    public static readonly int CLICK_HANDBOOK = FightPanel.CLICK_HANDBOOK;

    /// <summary>The player wants another name. Others may ask for it; the panel itself does not.</summary>
    public const int SHOW_CHANGE_USERNAME = 10001;

    /// <summary>
    /// These numbers must differ from the other event ids of the panel, as the id alone tells the
    /// service which screen is meant.
    /// </summary>
    public const int SHOW_MAIL = 10002;
    public const int SHOW_RANK = 10003;

    /// <summary>A piece of equipment in the chat was tapped; carries int64 owner, int64 equipment.</summary>
    public const int SHOW_EQUIP_INFO = 10004;

    public const int SHOW_SHOP = 10005;

    /// <summary>
    /// The tables keep the delegates, because removing a listener needs the same delegate that was
    /// added; a lambda written anew in OnHide would not match.
    /// </summary>
    private readonly (int Id, OnBubbleEventHandler Handler)[] m_unitEvents;
    private readonly (GameEventId Id, GameEvent.OnEventDelegate Handler)[] m_gameEvents;
    private readonly (string Path, Action Handler)[] m_clicks;
    /// <summary>
    /// Runs parallel to m_clicks: the button at index i belongs to the path and handler at index i.
    /// </summary>
    private readonly List<CButton?> m_buttons = [];

    /// <summary>
    /// Taken anew at every OnShow and kept through OnHide, so that the handlers leave the very unit
    /// they were added to, even if UnitManager has another player by then.
    /// </summary>
    private Player? m_player;
    private CImage? m_imgmailRedTip;

    public MainPanel() : base("MainPanel")
    {
        m_clicks =
        [
            ("Root/TopLeft/Head", () => DispatchEvent(CLICK_HEAD, null)),
            ("Root/Bottom/Menu/Bag", () => DispatchEvent(CLICK_BAG, null)),
            ("Root/Bottom/Menu/Skill", () => DispatchEvent(CLICK_SKILL, null)),
            ("Root/Bottom/Menu/Idle", () => DispatchEvent(CLICK_IDLE_CONFIG, null)),
            ("Root/Bottom/Menu/Forge", ShowNotOpen),
            ("Root/Bottom/Friend", () => DispatchEvent(CLICK_FRIEND_EVENT, null)),
            ("Root/Bottom/btnSetting", () => DispatchEvent(MAINPANEL_SETTING, null)),
            ("Root/Left/Acitvity", ShowNotOpen),
            ("Root/Left/Mail", () => DispatchEvent(SHOW_MAIL, null)),
            ("Root/Left/Rank", () => DispatchEvent(SHOW_RANK, null)),
            ("Root/Right/Handbook", () => DispatchEvent(CLICK_HANDBOOK, null)),
            ("Root/Right/Shop", () => DispatchEvent(SHOW_SHOP, null)),
        ];
        // Gains and losses redraw just the bar they touch; a refresh redraws both bars, experience
        // and name, but neither level nor gold.
        m_unitEvents =
        [
            (UnitProp.PROP_ADD_HP, _ => ShowHealth()),
            (UnitProp.PROP_REDUCE_HP, _ => ShowHealth()),
            (UnitProp.PROP_REFRESH, _ => ShowUnit()),
            (UnitProp.PROP_ADD_MP, _ => ShowMana()),
            (UnitProp.PROP_REDUCE_MP, _ => ShowMana()),
        ];
        // The stores differ by event: the buff events that add or remove carry a string, a
        // level-up carries an int, and the others are not read.
        m_gameEvents =
        [
            (GameEventId.PLAYER_BUFF_ADD, store => m_buffIcons!.Add(store.GetString())),
            (GameEventId.PLAYER_BUFF_REMOVE, store => m_buffIcons!.Remove(store.GetString())),
            (GameEventId.PLAYER_BUFF_CLEAR_ALL, _ => m_buffIcons!.Clear()),
            (GameEventId.LOADED_NEXT_LEVEL_FINISHED, _ => ShowBars()),
            (GameEventId.PLAYER_PROP_LEVEL_UP, store => ShowLevel(store.GetInt())),
            (GameEventId.GOLD_EFFECT_FINISHED, _ => ShowGold()),
            (GameEventId.MAIL_REFRESH, _ => ShowMailBadge()),
            (GameEventId.MAIL_SINGLE_RECIVED, _ => ShowMailBadge()),
        ];
    }

    public override void OnStart()
    {
        // Adds a button for every entry, even a null one, so that the indices of both lists stay
        // in step.
        Array.ForEach(m_clicks, click => m_buttons.Add(BindButtonClick(click.Path, click.Handler)));
        m_imgmailRedTip = GetChild<CImage>("Root/Left/Mail/redTip");
        FindPlayerInfo();
        FindStatusLine();
        FindChat();
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_player = UnitManager.Ins.player;
        if (m_player != null)
        {
            Array.ForEach(m_unitEvents, entry => m_player.AddEventListener(entry.Id, entry.Handler));
        }
        Array.ForEach(m_gameEvents, static entry => API.GameEvent.Add(entry.Id, entry.Handler));
        // Whatever changed while the panel was hidden sent its events unheard, so bars, level,
        // gold and mail badge are read afresh here.
        ShowPlayer();
        ShowMailBadge();
        StartStatusLine();
    }

    public override void OnHide()
    {
        base.OnHide();
        StopStatusLine();
        if (m_player != null)
        {
            Array.ForEach(m_unitEvents, entry => m_player.RemoveEventListener(entry.Id, entry.Handler));
        }
        Array.ForEach(m_gameEvents, static entry => API.GameEvent.Remove(entry.Id, entry.Handler));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        ForgetChat();
        // Counts the bound buttons, not the table, so nothing is unbound when OnStart never ran.
        for (int i = 0; i < m_buttons.Count; i++)
        {
            UnBindButtonClick(m_buttons[i], m_clicks[i].Handler);
        }
        m_buttons.Clear();
    }

    private static void ShowNotOpen() => API.CommonUI.ShowFailedUIText("UI_MainPanel_NotOpen");

    /// <summary>
    /// Without mail data the badge is hidden.
    /// </summary>
    private void ShowMailBadge() => UGUIUtility.SetActive(m_imgmailRedTip, API.DataService.mailData is { } mails && mails.HaveNewMail());
}
