using System.Globalization;
using GameLogic.Screens;

namespace GameLogic.Combat;

/// <summary>A skill's button on the screen of the fight: its icon, covered during the cooldown, and the seconds that are left.</summary>
public class SkillCoolTime : EventDispatcher
{
    /// <summary>The button was tapped; carries int slot, int64 main skill, which is 0 for an empty one.</summary>
    public static readonly int CLICK_SKILL_ICON = StringHash.Of("Click_Skill_Icon");

    /// <summary>The skill was dragged onto another button; carries what <see cref="DragSkillLogic.DRAG_SWAP_SKILL_EVENT"/> does.</summary>
    public static readonly int DRAG_SWAP_SKILL_EVENT = StringHash.Of("DragSwapSkillEvent");

    /// <summary>From this on texts would be too many to keep.</summary>
    private const float MAX_CACHED = 100f;

    private static readonly Dictionary<float, string> s_cache_String = [];

    private readonly CRawImage m_icon;
    private readonly CImage m_mask;
    private readonly CTextMesh m_txtTime;
    private readonly int m_index;
    private readonly DragSkillLogic m_dragSkillLogic;
    private UsedSkill? m_usedSkill;
    private Tween m_fillTweenr;
    private Tween m_timeTweenr;

    public SkillCoolTime(SceneObject button, int index)
    {
        m_index = index;
        button.GetComponent<CButton>()!.onClick.Add(OnClickSkillHandler);
        m_icon = UGUIUtility.GetChild<CRawImage>("Icon", button)!;
        m_mask = UGUIUtility.GetChild<CImage>("Mask", button)!;
        m_txtTime = UGUIUtility.GetChild<CTextMesh>("Time", button)!;
        UGUIUtility.SetActive(m_txtTime, false);
        m_dragSkillLogic = new DragSkillLogic(button) { index = index };
        m_dragSkillLogic.AddEventListener(DragSkillLogic.DRAG_SWAP_SKILL_EVENT, OnDragSwapSkillHandler);
        button.GetComponent<DragHandler>()!.baseLogic = m_dragSkillLogic;
    }

    public long mainSkillUid => m_usedSkill?.mainSkillUId ?? 0;

    /// <summary>Shows the skill of a slot, with its cooldown when that is under way.</summary>
    public void Load(UsedSkill skill)
    {
        m_usedSkill = skill;
        m_dragSkillLogic.Init(skill.mainSkillUId);
        KillTween();
        UGUIUtility.SetActive(m_txtTime, false);
        m_mask.FillAmount = 0f;
        UGUIUtility.SetRawImage(m_icon, API.Asset.GetPath(skill.skillInfo!.iconName));
        if (skill.active)
        {
            Start(skill.restTime);
        }
    }

    public void Start()
    {
        if (m_usedSkill is not null)
        {
            Start(m_usedSkill.actualCoolTime);
        }
    }

    /// <summary>Counts down the seconds until the next cast by itself. The icon is free as soon as the player may cast the skill by hand, which can be earlier.</summary>
    public void Start(float coolTime)
    {
        if (m_usedSkill is null)
        {
            return;
        }
        KillTween();
        float covered = m_usedSkill.manual ? 0f : m_usedSkill.configCoolTime - (m_usedSkill.actualCoolTime - coolTime);
        if (covered > 0f)
        {
            m_mask.FillAmount = covered / m_usedSkill.configCoolTime;
            m_fillTweenr = Tween.To(m_mask, static mask => mask.FillAmount, static (mask, amount) => mask.FillAmount = amount, 0f, covered).SetEase(Ease.Linear);
        }
        UGUIUtility.SetActive(m_txtTime, true);
        SetCoolTime(coolTime);
        m_timeTweenr = Tween.Count(coolTime, 0f, coolTime, SetCoolTime).SetEase(Ease.Linear).OwnedBy(m_txtTime).OnComplete(TweenComplete);
    }

    public void Stop()
    {
        KillTween();
        UGUIUtility.SetActive(m_txtTime, false);
    }

    /// <summary>Shows an empty slot.</summary>
    public void Clear()
    {
        m_dragSkillLogic.Clear();
        KillTween();
        m_icon.Clear();
        m_mask.FillAmount = 1f;
        m_txtTime.Content = "";
        m_usedSkill = null;
    }

    /// <summary>Ends the button's events, and its drags with them.</summary>
    public override void Destroy()
    {
        KillTween();
        m_dragSkillLogic.RemoveEventListener(DragSkillLogic.DRAG_SWAP_SKILL_EVENT, OnDragSwapSkillHandler);
        base.Destroy();
    }

    /// <summary>The text for so many seconds.</summary>
    public static string GetCacheCoolTime(float value)
    {
        if (value >= MAX_CACHED)
        {
            return ToText(value);
        }
        float rounded = MathUtils.Round(value, 1);
        if (!s_cache_String.TryGetValue(rounded, out string? text))
        {
            s_cache_String.Add(rounded, text = ToText(rounded));
        }
        return text;
    }

    private static string ToText(float value) => value.ToString("0.0", CultureInfo.InvariantCulture) + "s";

    private void KillTween()
    {
        m_fillTweenr.Kill(complete: true);
        m_timeTweenr.Kill(complete: true);
    }

    private void SetCoolTime(float value) => m_txtTime.Content = GetCacheCoolTime(value);

    private void TweenComplete() => UGUIUtility.SetActive(m_txtTime, false);

    private void OnClickSkillHandler() => DispatchEvent(CLICK_SKILL_ICON, VarStore.CreateVarStore().AddInt(m_index).AddInt64(mainSkillUid));

    private void OnDragSwapSkillHandler(VarStore store) => DispatchEvent(DRAG_SWAP_SKILL_EVENT, store.Clone());
}
