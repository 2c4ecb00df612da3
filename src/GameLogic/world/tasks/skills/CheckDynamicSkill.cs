namespace GameLogic.Client;

/// <summary>Chooses a skill that the unit can cast now, and its target. Store: UsedSkill, DynamicUnit target, SkillInfo.</summary>
public class CheckDynamicSkill : ConditionTask
{
    // What a skill is meant for.
    private const int ENEMY = 1, SELF = 2, FRIEND = 3;

    private DynamicUnit m_dynamicUnit = null!;

    public SharedVarStore sharedVarStore { get; set; } = new();

    /// <summary>
    /// How many of its skills the unit uses while it is unhurt. The others join them one by one as its health falls. With 0 it uses all.
    /// </summary>
    public int firstSkills { get; set; }

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>()!;

    protected override TreeStatus OnUpdate()
    {
        if (m_dynamicUnit.isDead || m_dynamicUnit.skillGroup is not { } skills
            || !skills.TryGetSkill(out UsedSkill? skill, m_dynamicUnit.unitProp.mpValue, CountSkills(skills.count))
            || skill.skillInfo is not { } info)
        {
            return TreeStatus.Failure;
        }
        DynamicUnit? target = FindTarget(info.targetType);
        if (target == null)
        {
            return TreeStatus.Failure;
        }
        sharedVarStore.Value = VarStore.CreateVarStore().AddObject(skill).AddObject(target).AddObject(info);
        return TreeStatus.Success;
    }

    private int CountSkills(int all)
    {
        if (firstSkills <= 0 || firstSkills >= all)
        {
            return all;
        }
        float lost = 1f - (float)m_dynamicUnit.unitProp.hpValue / Math.Max(1, m_dynamicUnit.unitProp.maxHpValue);
        return firstSkills + (int)(lost * (all - firstSkills + 1));
    }

    private DynamicUnit? FindTarget(int targetType)
    {
        DynamicUnit? target = null;
        int reach = m_dynamicUnit.unitProp.attackRangeValue;
        switch (targetType)
        {
            case ENEMY:
                float best = float.MaxValue;
                UnitManager.Ins.GetNearstEnemyWithoutBeAttack(m_dynamicUnit, Transform, reach, out target, ref best);
                break;
            case SELF:
                target = m_dynamicUnit;
                break;
            case FRIEND:
                UnitManager.Ins.GetFrendlyLowestHp(m_dynamicUnit, reach, out target);
                break;
        }
        return target;
    }
}
