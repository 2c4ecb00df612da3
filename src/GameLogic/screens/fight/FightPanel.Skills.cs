namespace GameLogic.Screens;

// The four buttons under the thumb.
public partial class FightPanel
{
    private const int SKILL_COUNT = 4;

    private readonly SkillCoolTime[] m_coolTimes = new SkillCoolTime[SKILL_COUNT];

    private void CreateSkills()
    {
        SceneObject dragged = GetGameObject("Root/DragSkillBox")!;
        dragged.SetActive(false);
        API.Pool.PreSingleLoad(PoolDefine.MAIN_PANEL_SKILL_DRAG, dragged);
        for (int i = 0; i < SKILL_COUNT; i++)
        {
            m_coolTimes[i] = new SkillCoolTime(GetGameObject($"Root/SkillLayout/SkillBox_{i + 1}")!, i);
        }
    }

    private static void DestroyDragIcon()
    {
        // A panel that was never loaded has none, and the pools may have been emptied before.
        if (API.Pool.GetSingle(PoolDefine.MAIN_PANEL_SKILL_DRAG) != null)
        {
            API.Pool.DestroySingle(PoolDefine.MAIN_PANEL_SKILL_DRAG);
        }
    }

    private void ListenToSkills()
    {
        foreach (SkillCoolTime skill in m_coolTimes)
        {
            skill.AddEventListener(SkillCoolTime.CLICK_SKILL_ICON, OnClickSkillHandler);
            skill.AddEventListener(SkillCoolTime.DRAG_SWAP_SKILL_EVENT, OnDragSwapSkillHandler);
        }
    }

    private void IgnoreSkills()
    {
        foreach (SkillCoolTime? skill in m_coolTimes)
        {
            skill?.RemoveEventListener(SkillCoolTime.CLICK_SKILL_ICON, OnClickSkillHandler);
            skill?.RemoveEventListener(SkillCoolTime.DRAG_SWAP_SKILL_EVENT, OnDragSwapSkillHandler);
            skill?.Destroy();
        }
    }

    private void RefreshSkills()
    {
        for (int i = 0; i < SKILL_COUNT; i++)
        {
            RefreshSkill(i);
        }
    }

    private void RefreshSkill(int slot)
    {
        if (m_player != null && slot < m_player.skillGroup.count && m_player.skillGroup.GetSkillByIndex(slot) is { skillId.Length: > 0 } skill)
        {
            m_coolTimes[slot].Load(skill);
        }
        else
        {
            m_coolTimes[slot].Clear();
        }
    }

    /// <summary>The hero has a slot more than there are buttons.</summary>
    private static bool HasButton(int slot) => slot is >= 0 and < SKILL_COUNT;

    private void OnClickSkillHandler(VarStore varStore) => DispatchEvent(varStore.GetInt64(1) != 0 ? FIGHTPANEL_PLAY_SKILL : FIGHTPANEL_CLICK_SKILL_ICON, varStore.Clone());

    private static void OnDragSwapSkillHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_SWAP_SKILL_INFO, varStore.Clone());

    private void OnPlaySkillCDHandler(VarStore varStore)
    {
        long uid = varStore.GetInt64(1);
        foreach (SkillCoolTime skill in m_coolTimes)
        {
            if (skill.mainSkillUid == uid)
            {
                skill.Start();
            }
        }
    }

    private void OnStopSkillCDHandler(VarStore varStore)
    {
        long uid = varStore.GetInt64(1);
        foreach (SkillCoolTime skill in m_coolTimes)
        {
            if (skill.mainSkillUid == uid)
            {
                skill.Stop();
            }
        }
    }

    private void OnSwapSkillHandler(VarStore varStore)
    {
        int[] slots = [.. new[] { varStore.GetInt(), varStore.GetInt() }.Where(HasButton)];
        Array.ForEach(slots, slot => m_coolTimes[slot].Clear());
        Array.ForEach(slots, RefreshSkill);
    }

    private void OnPlayerDeadHandler(VarStore varStore) => Array.ForEach(m_coolTimes, static skill => skill.Stop());

    private void OnLoadSkillHandler(VarStore varStore)
    {
        UsedSkill skill = (UsedSkill)varStore.GetObject();
        if (HasButton(skill.index))
        {
            m_coolTimes[skill.index].Load(skill);
        }
    }

    private void OnRemoveSkillHandler(VarStore varStore)
    {
        int slot = varStore.GetInt(1);
        if (HasButton(slot))
        {
            m_coolTimes[slot].Clear();
        }
    }
}
