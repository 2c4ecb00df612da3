namespace GameLogic.Combat;

/// <summary>
/// A unit that fights. The server inside the game decides what happens to it; here that is written down first and then told to
/// those who listen to the unit.
/// </summary>
public partial class DynamicUnit : Unit
{
    private UnitProp? m_unitProp;
    private DynamicProp? m_cdynamicProp;
    private UsedSkillGroup? m_skillGroup;
    private NavigationAgent? m_navMeshAgent;
    private MeshRenderer? m_renderer;
    private UnitState m_unitState;
    private bool m_beAttackFly;

    /// <summary>Who the unit is and its numbers; only in the pool there are none.</summary>
    public UnitProp unitProp => m_unitProp!;

    /// <inheritdoc cref="unitProp"/>
    public DynamicProp cdynamicProp => m_cdynamicProp!;

    /// <inheritdoc cref="unitProp"/>
    public UsedSkillGroup skillGroup => m_skillGroup!;

    public override string unitId => m_unitProp?.uniqueId ?? "";

    /// <summary>Whether the server has said that the unit is dead.</summary>
    public bool isDead { get; set; }

    /// <summary>Whether a blow is throwing the unit back.</summary>
    public bool beAttackFly => m_beAttackFly;

    public UnitState state => m_unitState;

    public int beAttackCount { get; set; }

    public int hurtHp { get; set; }

    public bool isCanMove => !m_beAttackFly && m_unitState is UnitState.IDLE or UnitState.RUN;

    /// <summary>Whether blows reach the unit. Dead ones are asked for by <see cref="isDead"/>.</summary>
    public bool isCanBeAttack => !m_beAttackFly;

    public float radius => m_navMeshAgent == null ? 0f : m_navMeshAgent.Radius;

    public override void OnAwake()
    {
        m_renderer = GetComponentInChildren<MeshRenderer>(includeInactive: true);
        m_navMeshAgent = GetComponent<NavigationAgent>();
        if (m_navMeshAgent != null)
        {
            m_navMeshAgent.UpdateRotation = m_navMeshAgent.UpdateUpAxis = true;
        }
    }

    /// <summary>Takes the records over. They go back to their pools with the unit.</summary>
    public override void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup) =>
        (m_unitProp, m_cdynamicProp, m_skillGroup) = (prop, dynamicProp, skillGroup);

    /// <summary>Gives the records back to their pools. Until it gets others the unit has no id.</summary>
    public void ReleaseRecords<T>() where T : UnitProp, new()
    {
        if (m_unitProp is T prop)
        {
            ObjectPoolEx<T>.Release(prop);
            ObjectPoolEx<DynamicProp>.Release(cdynamicProp);
            ObjectPoolEx<UsedSkillGroup>.Release(skillGroup);
            ForgetRecords();
        }
    }

    /// <summary>How fast the clip must play for an attack to last as long as the unit's attacks do.</summary>
    public virtual float GetAnimationSpeed(string animationName) => GetAnimationSpeed(animationName, unitProp.attackSpdValue);

    /// <param name="castTime">In hundredths of a second.</param>
    public virtual float GetAnimationSpeed(string animationName, float castTime) => GetAnimationLength(animationName) / MathF.Max(castTime / 100f, 0f);

    public virtual void HitBack()
    {
    }

    public virtual void Alive() => isDead = false;

    public virtual void Idel() => m_unitState = UnitState.IDLE;

    public virtual void Run() => m_unitState = UnitState.RUN;

    public virtual void Teleport() => m_unitState = UnitState.TELEPORT;

    public virtual void PlaySkill() => m_unitState = UnitState.SKILL;

    public virtual void Attack() => m_unitState = UnitState.ATTACK;

    /// <summary>A blow begins (true) or ends (false) to throw the unit back.</summary>
    public virtual void BeAttackFly(bool state) => m_beAttackFly = state;

    /// <summary>Ends the unit on the screen, after its death effect. <see cref="isDead"/> is set long before.</summary>
    public virtual void Dead()
    {
        m_unitState = UnitState.DEAD;
        if (behaviorTree != null)
        {
            behaviorTree.Enabled = false;
        }
        ClearAllBuffEffect();
        DispatchEvent(UnitProp.UNIT_DEAD, VarStore.CreateVarStore().AddObject(this));
    }

    /// <summary>Makes a figure from the pool ready for somebody else.</summary>
    public virtual void Reset()
    {
        ForgetRecords();
        if (m_navMeshAgent != null)
        {
            m_navMeshAgent.Enabled = false;
        }
        ClearAllBuffEffect();
        // Hit effects on the unit that had the figure before may still be playing.
        foreach (EffectWarp effect in SceneObject.GetComponentsInChildren<EffectWarp>())
        {
            effect.Return();
        }
        SetColor(Color.White);
        Revive();
    }

    /// <summary>The last skill that hurt the unit.</summary>
    public SkillInfo? hurtSkill { get; set; }

    /// <summary>The colour over the figure; white for none.</summary>
    public Color color => m_renderer == null || m_renderer.Flash.A == 0f ? Color.White : m_renderer.Flash;

    public virtual void SetColor(Color color)
    {
        if (m_renderer != null)
        {
            // Only renderers without a flash are batched.
            m_renderer.Flash = color == Color.White ? default : color;
        }
    }

    private void ForgetRecords() => (m_unitProp, m_cdynamicProp, m_skillGroup, hurtSkill) = (null, null, null, null);

    // By now the agents have moved.
    protected override void LateUpdate()
    {
        if (!isDead && m_navMeshAgent != null)
        {
            MoveLegs(m_navMeshAgent.Velocity.Length());
        }
    }

    /// <summary>Alive, and busy with nothing.</summary>
    protected void Revive()
    {
        Alive();
        Idel();
        beAttackCount = 0;
        m_beAttackFly = false;
    }
}
