using System.Numerics;

namespace GameLogic.Client;

/// <summary>
/// Shows the hero together with a boss: the camera follows a point between the two from farther away, and turns until the boss stands
/// behind the hero. Belongs in front of the <see cref="CameraController"/> on the same object, which then uses the point of this frame.
/// </summary>
public class BossView : Component
{
    private const float SECONDS = 1.2f;

    /// <summary>How long the camera stays when the boss has fallen. He bursts after almost a second.</summary>
    private const float REST_SECONDS = 2f;

    /// <summary>How far from the hero the camera looks at most, so that he stays in the narrow picture.</summary>
    private const float LEAD = 4.5f;

    // How far beside the camera's direction a boss may stand, in degrees and in units. The picture is higher than wide.
    private const float SIDE = 45f, SIDE_DISTANCE = 3f;

    // The camera rests until the point between the two has moved this far, and then follows until it is this near.
    private const float SLACK = 1.2f, ARRIVED = 0.1f;

    // The camera's speed for each unit of distance, and how quickly it takes on that speed, both per second.
    private const float PULL = 1.5f, DRAG = 5f;

    private static readonly Curve s_ease = new(new CurveKey(0f, 0f), new CurveKey(1f, 1f));

    private CameraController m_controller = null!;
    private Vector3 m_usualDistance;
    private Vector3 m_firstAngle;

    private Monster? m_boss;

    /// <summary>Kept as well, since the boss's pooled figure may become another monster.</summary>
    private string m_bossId = "";

    private Vector3 m_bossPlace;
    private bool m_isWithBoss;

    /// <summary>What the camera follows instead of the hero; none while it follows him.</summary>
    private Transform? m_target;

    private Vector3 m_middle;
    private Vector3 m_speed;
    private bool m_isMoving;
    private float m_turn;

    /// <summary>Where the camera is then, as <see cref="CameraController.distance"/>.</summary>
    public Vector3 distance { get; set; }

    /// <summary>How near the hero is to the boss when it begins.</summary>
    public float reach { get; set; } = 16f;

    /// <summary>How far the camera has gone from the hero to the fight, from 0 to 1. <see cref="CameraBossView"/> moves it.</summary>
    public float share { get; set; }

    /// <summary>How far the camera is turned without a boss.</summary>
    private float usualTurn => m_firstAngle.Y + m_controller.heading;

    protected override void Awake()
    {
        m_controller = GetComponent<CameraController>()!;
        (m_usualDistance, m_firstAngle) = (m_controller.distance, m_controller.angle);
        m_controller.StartSetDistance();
        m_controller.StartSetAngle();
        // Not in OnEnable: a boss may come while a panel covers the scene and the camera is off.
        API.GameEvent.Add(GameEventId.CREATE_BOSS, OnCreateBossHandler);
    }

    protected override void OnDestroy() => API.GameEvent.Remove(GameEventId.CREATE_BOSS, OnCreateBossHandler);

    protected override void Update()
    {
        Player? hero = UnitManager.Ins.player;
        if (hero == null)
        {
            return;
        }
        Vector3 place = hero.Transform.Position;
        bool isWithBoss = false;
        if (m_boss != null && m_boss.unitId == m_bossId && !m_boss.isDead)
        {
            m_bossPlace = m_boss.Transform.Position;
            // Farther out for the way back, so that the camera does not go to and fro at the border.
            isWithBoss = MathUtils.Distance2D(place, m_bossPlace) < (m_isWithBoss ? reach * 1.5f : reach);
        }
        if (isWithBoss != m_isWithBoss && Send(isWithBoss))
        {
            m_isWithBoss = isWithBoss;
            if (isWithBoss)
            {
                Begin(place);
            }
            else
            {
                // The camera may have gone round more than once, and turns back the short way.
                m_turn = MathF.IEEERemainder(m_turn, 360f);
            }
        }
    }

    protected override void LateUpdate()
    {
        Player? hero = UnitManager.Ins.player;
        if (m_target == null || hero == null)
        {
            return;
        }
        if (m_controller.target != m_target)
        {
            // The hero was put elsewhere, and the camera follows him again.
            share = 0f;
        }
        else if (m_isWithBoss || share > 0f)
        {
            Follow(hero.Transform.Position);
        }
        else
        {
            m_controller.SetTarget(hero.Transform);
        }
        m_controller.SetDistance(Maths.Lerp(m_usualDistance, distance, share));
        if (!m_controller.isTurned)
        {
            m_controller.SetAngle(m_firstAngle with { Y = usualTurn + m_turn * share });
        }
        if (m_controller.target != m_target)
        {
            EngineObject.Destroy(m_target.SceneObject);
            m_target = null;
        }
    }

    /// <summary>Asks the camera's tree for the move to the fight or back; false while it is still making the move before. The next frame tries again.</summary>
    private bool Send(bool isWithBoss)
    {
        VarStore move = VarStore.CreateVarStore().AddObject(s_ease).AddFloat(SECONDS).AddFloat(isWithBoss ? 0f : REST_SECONDS).AddFloat(isWithBoss ? 1f : 0f);
        bool isHeard = GetComponent<BehaviorTree>()!.SendEvent(EventDefine.CAMERA_BOSSVIEW, move);
        if (!isHeard)
        {
            move.Destroy();
        }
        return isHeard;
    }

    private void Begin(Vector3 hero)
    {
        m_middle = Middle(hero);
        m_speed = Vector3.Zero;
        m_turn = Turn(hero, 0f);
        if (m_target == null)
        {
            m_target = new SceneObject("BossView").Transform;
        }
        m_target.Position = hero;
        m_controller.SetTarget(m_target);
    }

    private void Follow(Vector3 hero)
    {
        Vector3 way = Middle(hero) - m_middle;
        m_isMoving = way.Length() > (m_isMoving ? ARRIVED : SLACK);
        m_speed = Maths.Lerp(m_speed, m_isMoving ? way * PULL : Vector3.Zero, Time.Delta * DRAG);
        m_middle = Near(hero, m_middle + m_speed * Time.Delta, LEAD + SLACK);
        m_target!.Position = Maths.Lerp(hero, m_middle, share);
        if (m_isWithBoss)
        {
            m_turn = Maths.Lerp(m_turn, Turn(hero, m_turn), Time.Delta * PULL);
        }
    }

    private Vector3 Middle(Vector3 hero) => Near(hero, (hero + m_bossPlace) / 2f, LEAD);

    /// <summary>The place, moved towards the other one if it is farther away than this.</summary>
    private static Vector3 Near(Vector3 from, Vector3 place, float distance) =>
        from + (place - from) * (distance / MathF.Max(Vector3.Distance(from, place), distance));

    /// <summary>The turn from the usual angle that is nearest to the present one and shows the boss behind the hero, in degrees.</summary>
    private float Turn(Vector3 hero, float present)
    {
        Vector3 way = m_bossPlace - hero;
        float aside = MathF.IEEERemainder(MathF.Atan2(way.X, way.Z) / Maths.DegToRad - usualTurn - present, 360f);
        float allowed = MathF.Min(SIDE, SIDE_DISTANCE / way.Length() / Maths.DegToRad);
        return present + MathF.CopySign(MathF.Max(0f, MathF.Abs(aside) - allowed), aside);
    }

    private void OnCreateBossHandler(VarStore varStore)
    {
        m_boss = (Monster)varStore.GetObject();
        m_bossId = m_boss.unitId;
    }
}
