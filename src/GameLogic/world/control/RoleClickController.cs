using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero goes where the player taps on the floor. A marker stands there until he has arrived.</summary>
public class RoleClickController : RoleController
{
    private const float TAP_REACH = 200f;
    private const float ARRIVE_DISTANCE = 0.5f;

    /// <summary>The way ends when the hero has come no nearer by a step in this many seconds.</summary>
    private const float HELD_UP_SECONDS = 0.5f;
    private const float STEP = 0.2f;

    private readonly NavigationPath m_meshPath = new();
    private Vector3 m_destination;
    private EffectWarp? m_clickEffect;

    /// <summary>Whether there is a touch that began beside all controls. One that began on a list has only scrolled it.</summary>
    private bool m_isOnFloor;

    // Where and when a control, a gate or somebody in the town was touched last. The second half of a double click there sends him nowhere.
    private Vector2 m_touchPlace;
    private double m_touchTime = double.NegativeInfinity;

    /// <summary>How long his way was, round all corners, when it was last measured, and the seconds since.</summary>
    private float m_wayLeft;
    private float m_secondsSince;

    public override void SetManual()
    {
        m_isAutomatic = false;
        InitRoleManualTree("BT_RoleClickManual");
    }

    /// <summary>Sends the hero to a place that he can reach.</summary>
    public void ClickMap(Vector3 position)
    {
        SetDestination(position);
        ClearEffect();
        m_clickEffect = API.Pool.Get<EffectWarp>(API.Asset.GetPath("QuestZoneBlue"));
        if (m_clickEffect != null)
        {
            m_clickEffect.MaunalDestroy();
            m_clickEffect.Transform.Position = position;
        }
        m_destination = position;
        ForgetWay();
        m_player.Run();
    }

    /// <summary>Takes the marker away and lets the hero stand.</summary>
    public void ClearEffect()
    {
        m_clickEffect.Return();
        m_clickEffect = null;
        if (!m_player.isDead)
        {
            m_player.Idel();
        }
    }

    protected override void Update()
    {
        if (!m_isAutomatic)
        {
            ClickAndroidMap();
        }
    }

    // The tree walks by itself.
    protected override void FixedUpdate()
    {
    }

    protected override void OnDisable() => ClearEffect();

    private void ClickAndroidMap()
    {
        FollowTouch();
        if (m_player.isDead)
        {
            ClearEffect();
            return;
        }
        if (m_isOnFloor && Input.Touches is [{ Phase: TouchPhase.Ended } touch, ..] && EventSystem.IsForWorld(touch) && TryFindFloor(touch.Position, out Vector3 floor, out RayHit hit))
        {
            ClickMap(floor);
            BehaviorTree? host = hit.SceneObject.GetComponentInParent<BehaviorTree>();
            if (host != null)
            {
                (m_touchPlace, m_touchTime) = (touch.Position, Time.Real);
                // Each run begins with the hero outside, so who stands before a gate already gets its window once more.
                host.Stop();
                host.Run();
            }
        }
        if (m_clickEffect == null)
        {
            return;
        }
        if (Vector3.Distance(m_destination, Transform.Position) < ARRIVE_DISTANCE || IsHeldUp())
        {
            // Otherwise his tree would go on trying to get nearer, and he would not fight.
            m_navMeshAgent!.ResetPath();
            ClearEffect();
        }
        else if (m_player.state == UnitState.IDLE)
        {
            // A cast on the way has ended.
            m_player.Run();
        }
    }

    private void FollowTouch()
    {
        if (Input.Touches is not [var touch, ..])
        {
            m_isOnFloor = false;
            return;
        }
        if (!EventSystem.IsForWorld(touch))
        {
            (m_touchPlace, m_touchTime) = (touch.Position, Time.Real);
        }
        if (touch.Phase == TouchPhase.Began)
        {
            // The first half may have closed the panel that lay here, or moved the picture by sending him on his way.
            m_isOnFloor = !EventSystem.IsDoubleClick(m_touchPlace, m_touchTime, touch.Position);
        }
    }

    /// <summary>Whether the hero gets no nearer, as when others push him about or stand where the player has tapped.</summary>
    private bool IsHeldUp()
    {
        // Who is stunned or casts goes on afterwards.
        bool isOnHisWay = m_navMeshAgent!.HasPath && !m_navMeshAgent.IsStopped && m_player.unitProp.speedValue > 0;
        if (!isOnHisWay)
        {
            ForgetWay();
            return false;
        }
        m_secondsSince += Time.Delta;
        if (m_secondsSince < HELD_UP_SECONDS)
        {
            return false;
        }
        float before = m_wayLeft;
        (m_wayLeft, m_secondsSince) = (m_navMeshAgent.RemainingDistance, 0f);
        return m_wayLeft > before - STEP;
    }

    private void ForgetWay() => (m_wayLeft, m_secondsSince) = (float.PositiveInfinity, 0f);

    /// <summary>The place nearest to the touched one that the hero can reach, and what was touched.</summary>
    private bool TryFindFloor(Vector2 screen, out Vector3 floor, out RayHit hit)
    {
        (floor, hit) = (default, default);
        Camera? camera = API.Camera.mainCamera;
        if (camera == null || m_navMeshAgent == null)
        {
            return false;
        }
        Ray look = camera.ScreenRay(screen);
        if (!Physics.Ray(look.Origin, look.Direction, TAP_REACH, 1 << GameLayerDefine.LAYER_TILE, out hit)
            || !m_navMeshAgent.FindPath(hit.Point, m_meshPath) || m_meshPath.Corners.Count == 0)
        {
            return false;
        }
        floor = m_meshPath.Corners[^1];
        return true;
    }
}
