using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What the player needs in a fight: his skills, the clock, where he is, the boss, and the way out.</summary>
public partial class FightPanel : SharpIPanel
{
    /// <summary>The player wants to go home.</summary>
    public static readonly int FIGHTPANEL_EXIT_FIGHT_SCENE = StringHash.Of("FightPanel_Exit_Fight_Scene");

    /// <summary>An empty skill button was tapped; carries int slot, int64 0.</summary>
    public static readonly int FIGHTPANEL_CLICK_SKILL_ICON = StringHash.Of("FightPanel_Click_Skill_Icon");

    /// <summary>A skill was tapped; carries int slot, int64 main skill.</summary>
    public static readonly int FIGHTPANEL_PLAY_SKILL = StringHash.Of("FightPanel_Play_Skill");

    public static readonly int FIGHTPANEL_CLICK_GIFT = StringHash.Of("FightPanel_Click_Gift");

    /// <summary>The main screen has a button for it, too.</summary>
    public static readonly int CLICK_HANDBOOK = StringHash.Of("MainPanel_Click_HandBook");

    /// <summary>The tutorial's levels before this one have no way out.</summary>
    internal const int FIRST_LEVEL_WITH_EXIT = 1004;

    private readonly (GameEventId Id, GameEvent.OnEventDelegate Handler)[] m_gameEvents;

    private CButton? m_btnExit;
    private CTextMesh? m_textMeshGift;
    private CButton? m_btnGift;
    private CButton? m_btnHandbook;
    private CTextMesh? m_txtGateTxt;
    private CTextMesh? m_txtAffixTxt;
    private Player? m_player;

    public FightPanel() : base("FightPanel")
    {
        m_gameEvents =
        [
            (GameEventId.SKILL_CD_PLAY, OnPlaySkillCDHandler),
            (GameEventId.SKILL_CD_STOP, OnStopSkillCDHandler),
            (GameEventId.SKILL_INFO_SWAP, OnSwapSkillHandler),
            (GameEventId.PLAYER_DEAD_EVENT, OnPlayerDeadHandler),
            (GameEventId.CREATE_BOSS, OnCreateBossHandler),
            (GameEventId.SKILL_INFO_ADD, OnLoadSkillHandler),
            (GameEventId.SKILL_INFO_REMOVE, OnRemoveSkillHandler),
            (GameEventId.SKILL_INFO_UPDATE, OnLoadSkillHandler),
            (GameEventId.SKILL_PROP_UPDATE_ALL, _ => RefreshSkills()),
            (GameEventId.LOADED_NEXT_LEVEL_FINISHED, OnLoadedLevelHandler),
        ];
        m_bossEvents =
        [
            (UnitProp.PROP_ADD_HP, OnRefreshBossHandler),
            (UnitProp.PROP_REDUCE_HP, OnRefreshBossHandler),
            (UnitProp.PROP_ADD_NORMAL_BUFF, OnAddBuffHandler),
            (UnitProp.PROP_REMOVE_NORMAL_BUFF, OnRemoveBuffHandler),
            (UnitProp.PROP_REMOVE_TRIGGER_BUFF, OnRemoveBuffHandler),
            (UnitProp.PROP_ADD_TRIGGER_BUFF, OnAddBuffHandler),
            (UnitProp.PROP_CLEAR_ALL_BUFF, _ => m_buffIcons!.Clear()),
            (UnitProp.PROP_REFRESH, OnRefreshBossHandler),
            (UnitProp.UNIT_DEAD, _ => ForgetBoss()),
        ];
    }

    public override void OnStart()
    {
        base.OnStart();
        m_btnExit = BindButtonClick("Root/Right/Exit", OnClickExitHandler);
        m_btnGift = BindButtonClick("Root/Right/btnGift", OnClickGiftHandler);
        m_btnHandbook = BindButtonClick("Root/Right/Handbook", OnClickHandbookHandler);
        m_textMeshGift = GetChild<CTextMesh>("Root/Right/btnGift/txtGift");
        m_txtGateTxt = GetChild<CTextMesh>("Root/TopRight/gateTxt");
        m_txtAffixTxt = GetChild<CTextMesh>("Root/TopRight/MapAffix");
        m_txtCountDown = GetChild<CTextMesh>("Root/Top/txtDownCount");
        FindBossBar();
        CreateSkills();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        ForgetBoss();
        Array.ForEach(m_gameEvents, static entry => API.GameEvent.Add(entry.Id, entry.Handler));
        m_player = UnitManager.Ins.player;
        ListenToSkills();
        RefreshSkills();
        UGUIUtility.SetActive(m_btnExit, false);
        UGUIUtility.SetActive(m_btnGift, false);
        // The first level may stand before this panel is loaded.
        if (GeneratorSingle2D.exists && GeneratorSingle2D.Ins.isPlaying)
        {
            ShowLevel((int)GeneratorSingle2D.Ins.mapType, GeneratorSingle2D.Ins.gateLevel);
        }
    }

    public override void OnHide()
    {
        base.OnHide();
        IgnoreSkills();
        ForgetBoss();
        Array.ForEach(m_gameEvents, static entry => API.GameEvent.Remove(entry.Id, entry.Handler));
        UnBindButtonClick(m_btnGift, OnClickGiftHandler);
        UnBindButtonClick(m_btnExit, OnClickExitHandler);
        UnBindButtonClick(m_btnHandbook, OnClickHandbookHandler);
        StopCountDown();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        DestroyDragIcon();
    }

    private void OnLoadedLevelHandler(VarStore varStore) => ShowLevel(varStore.GetEnum(), varStore.GetInt());

    /// <summary>Says where the hero is and what makes the monsters special, and offers what he can have here.</summary>
    private void ShowLevel(int mapType, int gateLevel)
    {
        GeneratorSingle2D run = GeneratorSingle2D.Ins;
        m_txtGateTxt!.text = StringUtils.Combine(API.Text.GetUIString($"MapType{mapType}_Name"), "-", API.Text.GetUIString(StringUtils.ToStringNonAlloc(gateLevel)));
        string affixes = "";
        foreach (string affix in run.randomBuffs)
        {
            affixes = StringUtils.Combine(" ", API.Text.GetUIString(affix + "_Name"), affixes);
        }
        m_txtAffixTxt!.text = affixes;
        int gifts = UnitManager.Ins.playerProp?.passGateGift ?? 0;
        m_textMeshGift!.text = StringUtils.ToStringNonAlloc(gifts);
        UGUIUtility.SetActive(m_btnGift, gifts > 0);
        ForgetBoss();
        // Who repeats a level could never leave it otherwise.
        UGUIUtility.SetActive(m_btnExit, gateLevel >= FIRST_LEVEL_WITH_EXIT || run.loopfight);
    }

    private void OnClickExitHandler() => DispatchEvent(FIGHTPANEL_EXIT_FIGHT_SCENE, null);

    private void OnClickGiftHandler()
    {
        UGUIUtility.SetActive(m_btnGift, false);
        DispatchEvent(FIGHTPANEL_CLICK_GIFT, null);
    }

    private void OnClickHandbookHandler() => DispatchEvent(CLICK_HANDBOOK, null);
}
