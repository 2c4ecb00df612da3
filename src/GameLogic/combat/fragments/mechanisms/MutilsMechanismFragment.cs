/*
 * Sends the first shot at once and the others from a timer, all given the start and target place
 * that Execute stored. A shot counts as over when it arrives, or when the timer finds no effect
 * for it, and the fragment ends once m_executedCount reaches m_count. Shots in the air stay in
 * m_shots, so that Recycle can give them back when the fragment stops early.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Sends several shots, one after the other, that reach the target in curves.</summary>
[FragmentType(FragmentType.MutilsMechanism, typeof(MutilsMechanismFragment))]
public class MutilsMechanismFragment : MechanismFragmentBase
{
    private readonly OnBubbleEventHandler m_onTimer;
    private readonly OnBubbleEventHandler m_onComplete;

    /// <summary>Those in the air.</summary>
    private readonly List<ShootSpline> m_shots = [];

    private MutilsMechanismFragmentParam? m_param;
    /// <summary>
    /// Number of the next shot, from 1. It grows only when a shot really starts.
    /// </summary>
    private int m_index;
    private int m_count;
    private int m_executedCount;
    private float m_speed;
    private Vector3 m_startPos;
    private Vector3 m_targetPos;
    private Transform? m_role;

    public MutilsMechanismFragment()
    {
        m_onTimer = OnTimerUpdateHandler;
        m_onComplete = OnShootTrackComplete;
    }

    public override State Execute()
    {
        if (m_fragParam is not MutilsMechanismFragmentParam param || !TryAim(out DynamicUnit? attacker, out m_startPos, out m_targetPos))
        {
            return State.Failed;
        }
        if (param.count <= 0)
        {
            LogUtils.Warning("MutilsMechanismFragment::Execute nothing to send, count = ", param.count.ToString(), " fragment = ", ToString());
            return EndSoon();
        }
        (m_param, m_role, m_index, m_count, m_executedCount, m_speed) = (param, attacker.Transform, 1, param.count, 0, GetSpeed(param.speed));
        // The first shot also tests the effect: without one no interval timer is started, and the
        // timer of EndSoon ends the fragment instead.
        if (!TryShoot())
        {
            return EndSoon();
        }
        if (m_count > 1)
        {
            // With count 3 and interval 0.5 one shot has left already, and the timer adds two
            // more, about 0.5 and 1 second later.
            Wait(param.interval, m_onTimer, m_count - 1);
        }
        return State.WaitLoop;
    }

    public override void Recycle()
    {
        foreach (ShootSpline shot in m_shots)
        {
            Release(shot);
        }
        m_shots.Clear();
        (m_param, m_role) = (null, null);
        // The base stops the timer, so shots not yet sent are dropped.
        base.Recycle();
    }

    private static void Release(ShootSpline shot)
    {
        API.Pool.Recycle(shot.effect);
        ObjectPoolEx<ShootSpline>.Release(shot);
    }

    private bool TryShoot()
    {
        EffectWarp? effect = GetShot(m_param!.effectName);
        if (effect == null)
        {
            return false;
        }
        ShootSpline shot = ObjectPoolEx<ShootSpline>.Get();
        m_shots.Add(shot);
        shot.AddEventListener(ShootSpline.SHOOTSPLINE_COMPLETE, m_onComplete);
        // The heading is read anew for each shot, so a later one uses the way the attacker faces
        // by then; start and target place stay those of Execute.
        shot.Shoot(m_globalParams!.attacker!, effect, m_globalParams.defenser!, m_globalParams.defenserUid, m_startPos, m_targetPos, m_speed, m_role!.Forward, m_index++, m_param.ease);
        return true;
    }

    private void OnTimerUpdateHandler(VarStore store)
    {
        if (!TryShoot())
        {
            // A shot that could not start brings no completion event, so it is counted here;
            // otherwise the count would stay short and the fragment would go on waiting.
            Count();
        }
    }

    /// <summary>Counts a shot that is over. The fragment ends with the last one.</summary>
    private void Count()
    {
        m_executedCount++;
        if (m_executedCount == m_count)
        {
            End();
        }
    }

    private void OnShootTrackComplete(VarStore store)
    {
        ShootSpline shot = (ShootSpline)store.GetObject();
        string unitUid = store.GetString();
        ShowHit(unitUid);
        PlaySound(m_param!.soundId);
        // Off the list before the release, so that Recycle cannot release the same shot again.
        m_shots.Remove(shot);
        Release(shot);
        Report(unitUid);
        // Stands last because it can end the fragment, and Recycle clears m_param, which the steps
        // above need.
        Count();
    }
}

[FragmentType(FragmentType.MutilsMechanism, typeof(MutilsMechanismFragmentParam))]
public class MutilsMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    public int count { get; private set; }

    /// <summary>Seconds from one shot to the next.</summary>
    public float interval { get; private set; }

    public float speed { get; private set; }

    /// <summary>One of <see cref="Ease"/>.</summary>
    public int ease { get; private set; }

    public int soundId { get; private set; }

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        count = GetInt(SkillParamKey.MECHANISM_COUNT, 0, 0);
        interval = GetFloat(SkillParamKey.MECHANISM_INTERVAL, 1, 0f);
        speed = GetFloat(SkillParamKey.MECHANISM_SPEED, 2, 0f);
        ease = GetInt(SkillParamKey.MECHANISM_EASE, 3, 0);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 4, 0);
    }

    public override string ToString() => $"6:{effectName}-{count}-{interval}-{speed}-{ease}-{soundId}";
}
