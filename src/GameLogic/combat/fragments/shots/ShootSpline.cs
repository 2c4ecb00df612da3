using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Flies to a unit in a curve and ends at the first one that it meets.</summary>
public class ShootSpline : ShootBase
{
    /// <summary>The flight is over; carries the shot and the id of the unit that it has hit, empty for none.</summary>
    public static readonly int SHOOTSPLINE_COMPLETE = StringHash.Of("ShootSpline_complete");

    private readonly Action m_onUpdate;
    private readonly Action m_onComplete;
    private DynamicUnit? m_target;
    private string m_targetUid = "";
    private Vector3 m_startPos;
    private Vector3 m_passPos;
    private Vector3 m_targetPos;

    /// <summary>How much of the curve is done, from 0 to 1.</summary>
    private float m_time;

    private string m_hurtTargetUid = "";

    public ShootSpline()
    {
        m_onUpdate = OnShootSplineUpdateHandler;
        m_onComplete = OnShootCompleteHandler;
    }

    public EffectWarp effect { get; private set; } = null!;

    /// <param name="targetUid">The target's id. The shot no longer follows when the pooled figure has become another unit.</param>
    /// <param name="forward">The direction from which the curve swings aside.</param>
    /// <param name="ease">One of <see cref="Ease"/>.</param>
    public void Shoot(DynamicUnit attacker, EffectWarp effect, DynamicUnit target, string targetUid, Vector3 startPos, Vector3 targetPos, float speed, Vector3 forward, int index, int ease)
    {
        this.effect = effect;
        (m_target, m_targetUid, m_startPos, m_targetPos) = (target, targetUid, startPos, targetPos);
        effect.Transform.SetPlace(startPos, MathUtils.LookRatation(targetPos, startPos));
        float distance = MathUtils.Distance2D(startPos, targetPos);
        GameConfig config = API.Config!;
        float ratio = Chance.Range(config.shootSpline_randomDis.X, config.shootSpline_randomDis.Y);
        float side = Chance.Range(0f, 1f);
        float angle = Chance.Range(config.shootSpline_randomAngle.X, config.shootSpline_randomAngle.Y);
        m_passPos = startPos + Vector3.Transform(forward, Maths.Euler(0f, side > 0.5f ? angle : -angle, 0f)) * (distance * ratio);
        m_tweener = Tween.To(this, static shot => shot.m_time, static (shot, time) => shot.m_time = time, 1f, distance / speed)
            .SetEase((Ease)ease).OnStep(m_onUpdate).OnComplete(m_onComplete);
        Watch(effect.Transform, target);
    }

    public override void Recycle()
    {
        base.Recycle();
        m_target = null;
        m_hurtTargetUid = "";
        m_time = 0f;
        effect = null!;
    }

    protected override void Meet(Vector3 from, Vector3 to)
    {
        if (TryMeet(from, to, m_maskLayer, out DynamicUnit unit))
        {
            m_hurtTargetUid = unit.unitId;
            m_tweener.Kill();
            OnShootCompleteHandler();
        }
    }

    private void OnShootSplineUpdateHandler()
    {
        Vector2 place = CurveUtils.B_SplineCurve(m_startPos.X, m_startPos.Z, m_passPos.X, m_passPos.Z, m_targetPos.X, m_targetPos.Z, m_time);
        effect.Transform.SetPlace(new Vector3(place.X, m_startPos.Y, place.Y), MathUtils.LookRatation(m_targetPos, m_startPos));
        if (FragmentUtils.IsAlive(m_target, m_targetUid))
        {
            m_targetPos = m_target!.Transform.Position with { Y = m_targetPos.Y };
        }
        else
        {
            m_target = null;
        }
    }

    private void OnShootCompleteHandler()
    {
        if (m_hurtTargetUid.Length == 0 && TryCheckCollision(m_targetPos, m_maskLayer, out DynamicUnit unit))
        {
            m_hurtTargetUid = unit.unitId;
        }
        DispatchEvent(SHOOTSPLINE_COMPLETE, VarStore.CreateVarStore().AddObject(this).AddString(m_hurtTargetUid));
    }
}
