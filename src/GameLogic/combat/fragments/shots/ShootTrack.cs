using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Flies straight at a unit, follows it when it runs away, and ends at the first one that it meets.</summary>
public class ShootTrack : ShootBase
{
    /// <inheritdoc cref="ShootSpline.SHOOTSPLINE_COMPLETE"/>
    public static readonly int SHOOTTRACK_COMPLETE = StringHash.Of("SHOOTTRACK_COMPLETE");

    /// <summary>How far the target must get away for the shot to take a new aim.</summary>
    private const float MAX_OFFSET = 1f;

    private readonly Action m_onUpdate;
    private readonly Action m_onComplete;
    private DynamicUnit? m_targetUnit;
    private string m_targetUid = "";
    private Vector3 m_startPos;
    private Vector3 m_targetPos;
    private string m_hurtTargetUid = "";
    private float m_speed;

    public ShootTrack()
    {
        m_onUpdate = OnUpdateHandler;
        m_onComplete = OnSkillCompleteHandler;
    }

    public Vector3 position => m_effectTrans!.Position;

    /// <param name="game">The effect, at the place where the flight begins.</param>
    /// <param name="targetUid">The target's id. The flight ends when the pooled figure has become another unit.</param>
    public void Shoot(Transform game, DynamicUnit target, string targetUid, Vector3 startPos, Vector3 targetPos, float speed)
    {
        (m_targetUnit, m_targetUid, m_startPos, m_targetPos, m_speed) = (target, targetUid, startPos, targetPos, speed);
        Watch(game, target);
        m_tweener = Tween.To(this, static shot => shot.position, static (shot, value) => shot.SetPos(value), targetPos, MathUtils.Distance2D(game.Position, targetPos) / speed)
            .SetEase(Ease.Linear).OnStep(m_onUpdate).OnComplete(m_onComplete);
    }

    public override void Recycle()
    {
        base.Recycle();
        m_targetUnit = null;
        m_hurtTargetUid = "";
    }

    protected override void Meet(Vector3 from, Vector3 to)
    {
        if (TryMeet(from, to, m_maskLayer, out DynamicUnit unit))
        {
            m_hurtTargetUid = unit.unitId;
            OnSkillCompleteHandler();
        }
    }

    private void SetPos(Vector3 value)
    {
        Transform effect = m_effectTrans!;
        effect.SetPlace(value, Maths.Look(value - effect.Position, effect.Rotation));
    }

    private void OnUpdateHandler()
    {
        if (!FragmentUtils.IsAlive(m_targetUnit, m_targetUid))
        {
            OnSkillCompleteHandler();
            return;
        }
        Vector3 goal = m_targetUnit!.Transform.Position with { Y = m_startPos.Y };
        if (MathUtils.Distance2D(m_targetPos, goal) > MAX_OFFSET)
        {
            m_targetPos = goal;
            m_tweener.Retarget(goal, MathUtils.Distance2D(position, goal) / m_speed);
        }
    }

    private void OnSkillCompleteHandler()
    {
        m_tweener.Kill();
        if (m_hurtTargetUid.Length == 0 && TryCheckCollision(m_targetPos, m_maskLayer, out DynamicUnit unit))
        {
            m_hurtTargetUid = unit.unitId;
        }
        DispatchEvent(SHOOTTRACK_COMPLETE, VarStore.CreateVarStore().AddObject(this).AddString(m_hurtTargetUid));
    }
}
