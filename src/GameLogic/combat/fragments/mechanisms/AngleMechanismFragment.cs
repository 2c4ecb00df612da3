/*
 * Fires the shots of a fan in one call and then waits for them through their events. Execute lets
 * TryAim turn the attacker to the target, spreads the end points around that heading and starts a
 * pooled ShootLine for each effect it gets. A collision reports one unit and leaves the shot in
 * m_shots; a completed flight removes and releases it, and the last one ends the fragment. Recycle
 * gives back whatever is still flying.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Sends a fan of straight shots, the first one at the target.</summary>
[FragmentType(FragmentType.AngleMechanism, typeof(AngleMechanismFragment))]
public class AngleMechanismFragment : MechanismFragmentBase
{
    /// <summary>
    /// Made once in the constructor, so the shots share these delegates and a launch creates no new
    /// ones.
    /// </summary>
    private readonly OnBubbleEventHandler m_onCollision;
    private readonly OnBubbleEventHandler m_onComplete;

    /// <summary>Those in the air.</summary>
    private readonly List<ShootLine> m_shots = [];

    private int m_soundId;

    public AngleMechanismFragment()
    {
        m_onCollision = OnShootCollisionTarget;
        m_onComplete = OnShootTrackComplete;
    }

    public override State Execute()
    {
        // The type is tested first, so with wrong parameters TryAim does not run and the attacker
        // is not turned.
        if (m_fragParam is not AngleMechanismFragmentParam param || !TryAim(out DynamicUnit? attacker, out Vector3 start, out _))
        {
            return State.Failed;
        }
        if (param.count <= 0)
        {
            LogUtils.Warning("AngleMechanismFragment::Execute nothing to send, count = ", param.count.ToString(), " fragment = ", ToString());
            return EndSoon();
        }
        m_soundId = param.soundId;
        float speed = GetSpeed(param.speed);
        // Read after TryAim has turned the attacker, so a turn of 0 points at the target.
        Vector3 ahead = attacker.Transform.Forward;
        // With count 4 and angle 15 the turns are 0, -15, 15 and -30: an even count leaves one
        // side with a shot more.
        for (int i = 0; i < param.count; i++)
        {
            // 0, then left and right in turn, each pair farther out.
            float turn = (i + 1) / 2 * (i % 2 == 0 ? param.angle : -param.angle);
            Vector3 end = start + Vector3.Transform(ahead, Maths.Euler(0f, turn, 0f)) * param.distance;
            Shoot(attacker, param, start, end with { Y = start.Y }, speed);
        }
        // The list is empty here when GetShot gave no effect. No completion event would come then,
        // so a timer has to end the fragment.
        return m_shots.Count > 0 ? State.WaitLoop : EndSoon();
    }

    public override void Recycle()
    {
        foreach (ShootLine shot in m_shots)
        {
            Release(shot);
        }
        m_shots.Clear();
        base.Recycle();
    }

    private static void Release(ShootLine shot)
    {
        // The effect goes back first, because it is read from the shot, which belongs to its pool
        // after the next call.
        API.Pool.Recycle(shot.effect);
        ObjectPoolEx<ShootLine>.Release(shot);
    }

    private void Shoot(DynamicUnit attacker, AngleMechanismFragmentParam param, Vector3 start, Vector3 end, float speed)
    {
        EffectWarp? effect = GetShot(param.effectName);
        if (effect != null)
        {
            ShootLine shot = ObjectPoolEx<ShootLine>.Get();
            m_shots.Add(shot);
            shot.AddEventListener(ShootLine.COLLISION_TARGET, m_onCollision);
            shot.AddEventListener(ShootLine.SHOOTLINE_COMPLETE, m_onComplete);
            shot.Shoot(attacker, m_globalParams!.defenser!, effect, start, end, speed, param.through);
        }
    }

    private void OnShootCollisionTarget(VarStore store)
    {
        DynamicUnit unit = (DynamicUnit)store.GetObject();
        ShowHit(unit.unitId);
        PlaySound(m_soundId);
        Report(unit.unitId);
    }

    private void OnShootTrackComplete(VarStore store)
    {
        ShootLine shot = (ShootLine)store.GetObject();
        // Taken off the list before it is released, or a later Recycle would release it a second
        // time.
        m_shots.Remove(shot);
        Release(shot);
        if (m_shots.Count == 0)
        {
            End();
        }
    }
}

[FragmentType(FragmentType.AngleMechanism, typeof(AngleMechanismFragmentParam))]
public class AngleMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    public int count { get; private set; }

    /// <summary>How far the shots fly.</summary>
    public float distance { get; private set; }

    /// <summary>Degrees from one shot to the next.</summary>
    public float angle { get; private set; }

    public float speed { get; private set; }

    /// <summary>How many units each shot can hit.</summary>
    public int through { get; private set; }

    public int soundId { get; private set; }

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        count = GetInt(SkillParamKey.MECHANISM_COUNT, 0, 0);
        distance = GetFloat(SkillParamKey.MECHANISM_MAX_DISTANCE, 1, 0f);
        angle = GetFloat(SkillParamKey.MECHANISM_ANGLE, 2, 0f);
        speed = GetFloat(SkillParamKey.MECHANISM_SPEED, 3, 0f);
        through = GetInt(SkillParamKey.MECHANISM_THROUGH, 4, 0);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 5, 0);
    }

    public override string ToString() => $"4:{effectName}-{count}-{distance}-{angle}-{speed}-{through}-{soundId}";
}
