namespace GameLogic.Client;

/// <summary>Casts what <see cref="CheckDynamicSkill"/> has chosen and lasts as long as the cast. Without a choice it waits for its tree to go on.</summary>
public abstract class SkillAttackBase : ActionTask
{
    private float m_startTime;
    private float m_castTime;
    private bool m_isPlaying;

    public SharedVarStore sharedVarStore { get; set; } = new();

    protected abstract DynamicUnit? caster { get; }

    protected override void OnStart()
    {
        if (sharedVarStore.Value is not { } store)
        {
            LogUtils.Warning(GetType().Name, "::OnStart varStore is null.");
            return;
        }
        m_startTime = (float)Time.Real;
        DynamicUnit? attacker = caster;
        if (store.GetObject() is UsedSkill { skillInfo: { } info } skill && attacker != null)
        {
            m_isPlaying = true;
            m_castTime = info.castTime / 100f;
            SkillManager.Ins.AutoPlay(skill, info, attacker, store.GetObject() as DynamicUnit);
        }
        sharedVarStore.Release();
    }

    protected override TreeStatus OnUpdate() => m_isPlaying && (float)Time.Real - m_startTime > m_castTime ? TreeStatus.Success : TreeStatus.Running;

    protected override void OnEnd() => m_isPlaying = false;
}
