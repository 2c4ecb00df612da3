using System.Numerics;

namespace GameLogic.Client;

/// <summary>What basic attacks share: an effect, a lunge, and the report of whom they hit. Times count from the start of the attack.</summary>
public abstract class AttackBase : ActionTask
{
    protected DynamicUnit m_dynamicUnit = null!;
    protected DynamicUnit? m_attackTargetObj;
    protected bool m_isPlayAnim;
    protected bool m_isPlayHud;
    protected bool m_isAnimationMove;
    protected Vector3 m_tarMovePos;
    protected float m_curTime;

    /// <summary>When the hits are reported, at the pace of the present attack.</summary>
    protected float m_realHudTime;

    private Transform? m_effectParent;
    private bool m_isPlayEffect;

    public string animationName { get; set; } = "";

    public float animationMoveDis { get; set; }

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float animationMoveSpeed { get; set; }

    /// <summary>Where the unit lunges, as it sees it.</summary>
    public Vector3 animationDire { get; set; }

    /// <summary>Whom the attack hits. Units whose range is in the table take it from there, all but its shape.</summary>
    public HitRangeCylinder hitRange { get; set; } = new();

    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    public float delayTime { get; set; } = -1f;

    public Slot slot { get; set; } = Slot.SelfBody;

    /// <summary>Whether the offsets are those of the world; else they turn with the place on the figure.</summary>
    public bool effectUseWorldPos { get; set; } = true;

    public Vector3 effectPos { get; set; }

    public Vector3 effectRotation { get; set; }

    /// <summary>When the attack hits.</summary>
    public float hudTime { get; set; }

    public bool beDamage { get; set; }

    public bool isBeakBack { get; set; }

    public float beatBackDis { get; set; } = 2f;

    public float beakBackSpeed { get; set; } = 8f;

    public bool isChangeColor { get; set; }

    protected override void OnAwake()
    {
        m_realHudTime = hudTime;
        m_dynamicUnit = GetComponent<DynamicUnit>()!;
        m_effectParent = effectName.Length > 0 ? m_dynamicUnit.GetModelSlot(slot) : null;
        if (API.Serializer.GetSerializer<RadiusTypeSerializer>()!.GetRangInfo(m_dynamicUnit.unitProp.attackRangeType) is { } range)
        {
            (hitRange.iMaxRadius, hitRange.iMinRadius, hitRange.iAngle, hitRange.distance) = (range.radiusMax, range.radiusMin, range.radiusAngle, range.radiusMax);
        }
    }

    protected override void OnStart() => m_dynamicUnit.Attack();

    protected override void OnEnd()
    {
        m_dynamicUnit.Idel();
        m_isPlayHud = m_isAnimationMove = m_isPlayAnim = m_isPlayEffect = false;
    }

    protected void PlayEffect(string name)
    {
        if (name.Length == 0 || m_isPlayEffect || (float)Time.Real - m_curTime < delayTime || m_effectParent == null)
        {
            return;
        }
        m_isPlayEffect = true;
        if (effectUseWorldPos)
        {
            m_dynamicUnit.PlayEffect(name, m_effectParent.Position + effectPos, effectRotation + m_effectParent.Euler);
        }
        else
        {
            m_dynamicUnit.PlayEffect(name, effectPos, effectRotation, m_effectParent);
        }
    }

    protected void MoveToward()
    {
        if (m_isAnimationMove && !BehaviorUtils.MovePosition(Transform.Position, ref m_tarMovePos, animationMoveSpeed, out Vector3 next))
        {
            Transform.Position = next;
        }
    }

    /// <summary>Tells the server whom the attack has hit, once its moment has come. It does so once in each run, also when nobody was hit.</summary>
    protected void SendAllEvent(List<DynamicUnit> units)
    {
        if ((float)Time.Real - m_curTime <= m_realHudTime)
        {
            return;
        }
        m_isPlayHud = true;
        foreach (DynamicUnit unit in units)
        {
            if (unit != null && unit != m_dynamicUnit)
            {
                API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ATTACK, VarStore.CreateVarStore()
                    .AddString(m_dynamicUnit.unitId).AddString(unit.unitId).AddBool(beDamage).AddBool(isBeakBack).AddBool(isChangeColor)
                    .AddVector3(Transform.Position).AddFloat(beatBackDis).AddFloat(beakBackSpeed)
                    .AddInt(unit.unitProp is MonsterProp monster ? monster.gateIndex : -1));
            }
        }
    }

    /// <summary>Notes the start of the attack and turns to whom it is meant for.</summary>
    protected void Begin(DynamicUnit? target)
    {
        m_curTime = (float)Time.Real;
        m_isPlayAnim = true;
        m_attackTargetObj = target;
        if (target != null)
        {
            BehaviorUtils.LookAt(Transform, target.Transform.Position);
        }
    }

    /// <summary>Plays the clip as fast as the unit attacks.</summary>
    protected void PlayAtOwnSpeed()
    {
        float speed = m_dynamicUnit.GetAnimationSpeed(animationName);
        m_realHudTime = speed * hudTime;
        m_dynamicUnit.SetAnimationSpeed(animationName, speed);
        m_dynamicUnit.PlayAnimation(animationName);
    }
}
