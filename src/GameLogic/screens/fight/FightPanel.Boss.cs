namespace GameLogic.Screens;

// The boss: his health and his buffs.
public partial class FightPanel
{
    [RowOf(typeof(SoundInfo))] private const int BOSS_SOUND = 10120;

    private readonly (int Id, OnBubbleEventHandler Handler)[] m_bossEvents;

    private CImage? m_imgprogressBar;
    private CTextMesh? m_txtProgress;
    private CTextMesh? m_txtName;
    private BuffIcons? m_buffIcons;
    private Monster? m_bossMonster;
    private RectTransform? m_transBOSS;

    private void FindBossBar()
    {
        m_transBOSS = GetChild<RectTransform>("Root/Top/BOSS");
        m_imgprogressBar = GetChild<CImage>("Root/Top/BOSS/bossHP/progressBar");
        m_txtProgress = GetChild<CTextMesh>("Root/Top/BOSS/bossHP/progressTxt");
        m_txtName = GetChild<CTextMesh>("Root/Top/BOSS/bossHP/name");
        m_buffIcons = new BuffIcons(GetChild<SharpLoopHorizontalRect>("Root/Top/BOSS/LoopBuffIcon")!);
    }

    private void OnCreateBossHandler(VarStore varStore)
    {
        ForgetBoss();
        m_buffIcons!.Clear();
        m_bossMonster = (Monster)varStore.GetObject();
        Array.ForEach(m_bossEvents, entry => m_bossMonster.AddEventListener(entry.Id, entry.Handler));
        UGUIUtility.SetActive(m_transBOSS, true);
        RefreshBoss();
        API.Sound.PlayOneShot(BOSS_SOUND);
    }

    /// <summary>Removes the listeners: the boss's pooled figure may become another monster.</summary>
    private void ForgetBoss()
    {
        UGUIUtility.SetActive(m_transBOSS, false);
        if (m_bossMonster != null)
        {
            Array.ForEach(m_bossEvents, entry => m_bossMonster.RemoveEventListener(entry.Id, entry.Handler));
        }
        m_bossMonster = null;
    }

    private void RefreshBoss()
    {
        if (m_bossMonster == null)
        {
            return;
        }
        UnitProp prop = m_bossMonster.unitProp;
        float share = prop.maxHpValue > 0 ? (float)prop.hpValue / prop.maxHpValue : 0f;
        m_imgprogressBar!.FillAmount = share;
        m_txtProgress!.text = StringUtils.Combine(StringUtils.ToStringNonAlloc((int)Math.Ceiling(prop.maxHpValue > 0 ? prop.hpValue * 100.0 / prop.maxHpValue : 0.0)), "%");
        m_txtName!.text = API.Text.GetUIString(prop.configId + "_Name");
    }

    private void OnRefreshBossHandler(VarStore varStore) => RefreshBoss();

    private void OnAddBuffHandler(VarStore varStore) => m_buffIcons!.Add(varStore.GetString());

    private void OnRemoveBuffHandler(VarStore varStore) => m_buffIcons!.Remove(varStore.GetString());
}
