/*
 * Launches one pooled ShootTrack with its effect and waits for its completion event, which carries
 * the id of the unit reached or an empty one. While a shot flies, m_shoot and m_effectWarp are
 * both set; Release gives both back and clears them, either on completion or from Recycle when the
 * fragment stops before.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Sends one shot that follows the target.</summary>
[FragmentType(FragmentType.TrackMechanism, typeof(TrackMechanismFragment))]
public class TrackMechanismFragment : MechanismFragmentBase
{
    private readonly OnBubbleEventHandler m_onComplete;
    private EffectWarp? m_effectWarp;
    private ShootTrack? m_shoot;
    private int m_soundId;

    public TrackMechanismFragment() => m_onComplete = OnShootTrackComplete;

    public override State Execute()
    {
        if (m_fragParam is not TrackMechanismFragmentParam param || !TryAim(out _, out Vector3 start, out Vector3 aim))
        {
            return State.Failed;
        }
        m_effectWarp = GetShot(param.effectName);
        if (m_effectWarp == null)
        {
            // With no effect there is no shot to wait for: the fragment ends on the timer and
            // reports nothing.
            return EndSoon();
        }
        m_soundId = param.soundId;
        m_effectWarp.Transform.SetPlace(start, MathUtils.LookRatation(aim, start));
        m_shoot = ObjectPoolEx<ShootTrack>.Get();
        m_shoot.AddEventListener(ShootTrack.SHOOTTRACK_COMPLETE, m_onComplete);
        m_shoot.Shoot(m_effectWarp.Transform, m_globalParams!.defenser!, m_globalParams.defenserUid, start, aim, GetSpeed(param.speed));
        return State.WaitLoop;
    }

    public override void Recycle()
    {
        Release();
        base.Recycle();
    }

    private void OnShootTrackComplete(VarStore store)
    {
        // Skips the shot, which m_shoot already holds, to reach the id stored behind it.
        store.GetObject();
        string unitUid = store.GetString();
        Release();
        // An empty id shows and plays nothing, but Report still passes it on.
        if (unitUid.Length > 0)
        {
            ShowHit(unitUid);
            PlaySound(m_soundId);
        }
        Report(unitUid);
        End();
    }

    private void Release()
    {
        // Allows a second call: after a completed flight Recycle comes here again and finds
        // m_shoot null.
        if (m_shoot is not null)
        {
            ObjectPoolEx<ShootTrack>.Release(m_shoot);
            API.Pool.Recycle(m_effectWarp!);
            (m_shoot, m_effectWarp) = (null, null);
        }
    }
}

[FragmentType(FragmentType.TrackMechanism, typeof(TrackMechanismFragmentParam))]
public class TrackMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    /// <summary>Units in a second.</summary>
    public float speed { get; private set; }

    public int soundId { get; private set; }

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        speed = GetFloat(SkillParamKey.MECHANISM_SPEED, 0, 10f);
        soundId = GetInt(SkillParamKey.SOUND_COLLISION, 1, 0);
    }

    public override string ToString() => $"2:{effectName}-{speed}-{soundId}";
}
