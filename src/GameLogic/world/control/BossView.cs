using System.Numerics;

namespace GameLogic.Client;

/// <summary>Sits on the camera and lets it step back while the hero is with a boss, who does not fit into the usual picture.</summary>
public class BossView : Component
{
    private const float SECONDS = 1.2f;

    /// <summary>How long one still sees how the boss falls.</summary>
    private const float REST_SECONDS = 1f;

    private static readonly Curve s_ease = new(new CurveKey(0f, 0f), new CurveKey(1f, 1f));

    private Monster? m_boss;

    /// <summary>Kept as well, since the boss's pooled figure may become another monster.</summary>
    private string m_bossId = "";

    private Vector3 m_usualDistance;
    private bool m_isBack;

    /// <summary>Where the camera is then, as <see cref="CameraController.distance"/>.</summary>
    public Vector3 distance { get; set; }

    /// <summary>How near the hero is to the boss when it begins.</summary>
    public float reach { get; set; } = 16f;

    protected override void OnEnable()
    {
        m_usualDistance = GetComponent<CameraController>()!.distance;
        API.GameEvent.Add(GameEventId.CREATE_BOSS, OnCreateBossHandler);
    }

    protected override void OnDisable() => API.GameEvent.Remove(GameEventId.CREATE_BOSS, OnCreateBossHandler);

    protected override void Update()
    {
        bool isBack = IsWithBoss();
        if (isBack == m_isBack)
        {
            return;
        }
        CameraSetInfo view = new() { distance = isBack ? distance : m_usualDistance, rotate = GetComponent<CameraController>()!.angle };
        VarStore move = VarStore.CreateVarStore().AddObject(s_ease).AddFloat(SECONDS).AddFloat(isBack ? 0f : REST_SECONDS).AddObject(view);
        if (GetComponent<BehaviorTree>()!.SendEvent(EventDefine.CAMERA_FLLOWSET, move))
        {
            m_isBack = isBack;
        }
        else
        {
            // The camera takes no event while it is still moving; the next frame tries again.
            move.Destroy();
        }
    }

    private bool IsWithBoss()
    {
        Player? hero = UnitManager.Ins.player;
        if (hero == null || m_boss == null || m_boss.isDead || m_boss.unitId != m_bossId)
        {
            return false;
        }
        // Farther out for the way back, so that the camera does not go to and fro at the border.
        return MathUtils.Distance2D(hero.Transform.Position, m_boss.Transform.Position) < (m_isBack ? reach * 1.5f : reach);
    }

    private void OnCreateBossHandler(VarStore varStore)
    {
        m_boss = (Monster)varStore.GetObject();
        m_bossId = m_boss.unitId;
    }
}
