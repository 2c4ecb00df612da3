/*
 * Fills the hero's part of the panel from m_player, which OnShow sets before it calls ShowPlayer.
 * FindPlayerInfo has to run first, as the other methods write to the children it finds. After
 * that, events redraw single pieces: health, mana, gold or level. Without a player the methods
 * that read m_player leave the old display as it is.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

// The hero: his bars, his name and level, his gold and his buffs.
public partial class MainPanel
{
    /// <summary>Seconds until the gold pops, so that it does when the count has arrived.</summary>
    private const float GOLD_DELAY = 0.5f;

    private CImage? m_imgHpBar;
    private CTextMesh? m_txtHpTxt;
    private CImage? m_imgMpBar;
    private CTextMesh? m_txtMpTxt;
    private CImage? m_imgexp;
    private CTextMesh? m_txtexpTxt;
    private CTextMesh? m_txtLevel;
    private CTextMesh? m_txtName;
    private TextTweener? m_tweenGold;
    private BuffIcons? m_buffIcons;

    /// <summary>Counts to the new gold.</summary>
    public void RefreshGoldInfo(long gold) => m_tweenGold!.SetTweenValue(gold, GOLD_DELAY);

    private void FindPlayerInfo()
    {
        m_imgHpBar = GetChild<CImage>("Root/TopLeft/hpProgressBar/progressBar");
        m_txtHpTxt = GetChild<CTextMesh>("Root/TopLeft/hpProgressBar/progressTxt");
        m_imgMpBar = GetChild<CImage>("Root/TopLeft/mpProgressBar/progressBar");
        m_txtMpTxt = GetChild<CTextMesh>("Root/TopLeft/mpProgressBar/progressTxt");
        m_imgexp = GetChild<CImage>("Root/Bottom/ExpBar/exp");
        m_txtexpTxt = GetChild<CTextMesh>("Root/Bottom/ExpBar/expTxt");
        m_txtLevel = GetChild<CTextMesh>("Root/TopLeft/Level");
        m_txtName = GetChild<CTextMesh>("Root/TopLeft/Name/txtName");
        m_tweenGold = GetChild<TextTweener>("Root/TopRight/Resources/Gold/txt");
        m_buffIcons = new BuffIcons(GetChild<SharpLoopHorizontalRect>("Root/TopLeft/LoopBuffIcon")!);
        // Buffs that began before the panel listened send no event any more, so they are added
        // here; without buff data the row starts empty.
        API.DataService.buffData?.GetPlayerBuffIds().ForEach(m_buffIcons.Add);
    }

    private void ShowPlayer()
    {
        ShowUnit();
        ShowGold();
        if (m_player != null)
        {
            ShowLevel(m_player.unitProp.level);
        }
    }

    /// <summary>
    /// Answers PROP_REFRESH too. Experience and name exist only on a PlayerProp, so with any other
    /// kind of prop just the two bars change.
    /// </summary>
    private void ShowUnit()
    {
        ShowBars();
        if (m_player != null && m_player.unitProp is PlayerProp prop)
        {
            Show(m_imgexp, m_txtexpTxt, prop.exp, prop.needLevelExp);
            // Escaped, so that markup in a name is shown as text and does not style the label.
            m_txtName!.text = RichText.Escape(prop.userName);
        }
    }

    private void ShowBars()
    {
        ShowHealth();
        ShowMana();
    }

    private void ShowHealth()
    {
        if (m_player != null)
        {
            Show(m_imgHpBar, m_txtHpTxt, m_player.unitProp.hpValue, m_player.unitProp.maxHpValue);
        }
    }

    private void ShowMana()
    {
        if (m_player != null)
        {
            Show(m_imgMpBar, m_txtMpTxt, m_player.unitProp.mpValue, m_player.unitProp.maxMpValue);
        }
    }

    /// <summary>
    /// Reads the total from the player's own prop, so the count ends at the true amount once the
    /// gold effect has finished.
    /// </summary>
    private void ShowGold()
    {
        if (m_player != null && m_player.unitProp is PlayerProp prop)
        {
            RefreshGoldInfo(prop.gold);
        }
    }

    /// <summary>
    /// Takes the level as a parameter because a level-up event carries it, while ShowPlayer reads
    /// it from the prop.
    /// </summary>
    private void ShowLevel(int level) => m_txtLevel!.text = StringUtils.Combine("Lv.", StringUtils.ToStringNonAlloc(level));

    private static void Show(CImage? bar, CTextMesh? text, int value, int full)
    {
        // The cast keeps the fraction: 30 of 120 gives 0.25, where whole numbers would give 0. A
        // full value of 0 would divide by zero, so the bar is then empty.
        bar!.FillAmount = full > 0 ? (float)value / full : 0f;
        text!.text = StringUtils.Combine(StringUtils.ToStringNonAlloc(value), "/", StringUtils.ToStringNonAlloc(full));
    }
}
