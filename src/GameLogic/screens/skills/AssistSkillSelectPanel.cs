namespace GameLogic.Screens;

/// <summary>The assist skills that fit a main skill, for one of its places.</summary>
public class AssistSkillSelectPanel() : SkillSelectPanel<AssistSkillCell>("AssistSkillSelectPanel")
{
    private int m_index;
    private long m_mainSkillUid;
    private long m_assistUid;

    public override void OnShow(VarStore varStore)
    {
        (m_index, m_mainSkillUid, m_assistUid) = (varStore.GetInt(0), varStore.GetInt64(1), varStore.GetInt64(2));
        base.OnShow(varStore);
    }

    public void SetSkillInfos(List<SkillItemBase> items) => ShowSkills(items, m_assistUid);

    protected override VarStore AddSlot(VarStore varStore) => varStore.AddInt(m_index).AddInt64(m_mainSkillUid);
}
