using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>Winds up, does something to the target at one moment of the clip, and ends with it.</summary>
internal abstract class Attack : ActionTask
{
    public SharedFighter Target = null!;
    public string Clip = "attack";

    /// <summary>The part of the clip at which the blow lands.</summary>
    public float Moment = 0.5f;

    /// <summary>How fast the fighter throws itself at the target before the blow lands.</summary>
    public float Rush;

    /// <summary>The effect of the blow.</summary>
    public string Effect = "";

    public string Sound = "";

    private AnimationState _state = null!;
    private bool _hasLanded;

    protected Fighter Fighter { get; private set; } = null!;

    protected internal override void OnAwake()
    {
        Fighter = GetComponent<Fighter>()!;
        _state = Fighter.Body.GetState(Clip)!;
    }

    protected override void OnStart()
    {
        _hasLanded = false;
        Fighter.Body.CrossFade(Clip, 0.05f);
    }

    protected override TreeStatus OnUpdate()
    {
        if (Fighter.Body.Current != _state)
        {
            return TreeStatus.Success;
        }
        if (!_hasLanded && Target.Standing is { } target)
        {
            Vector3 way = target.Transform.Position - Transform.Position;
            Transform.Forward = way;
            if (Rush > 0f && way.Length() > Fighter.Agent.Radius + target.Agent.Radius + 0.4f)
            {
                Fighter.Agent.Velocity = Maths.Normalize(way) * Rush;
            }
        }
        if (!_hasLanded && _state.NormalizedTime >= Moment)
        {
            _hasLanded = true;
            Sounds.Ins.Play(Sound, Transform.Position);
            Land();
        }
        return TreeStatus.Running;
    }

    protected abstract void Land();
}

/// <summary>Hurts all foes in front.</summary>
internal sealed class Blow : Attack
{
    public float Radius = 1f;
    public int Damage = 1;

    private static readonly Collider[] s_found = new Collider[32];

    protected override void Land()
    {
        Vector3 ahead = Fighter.Heart + Transform.Forward;
        Flare.Show(Effect, ahead, Transform.Rotation);
        int count = Physics.Overlap(ahead, Radius, Fighter.Foes, s_found);
        foreach (Collider collider in s_found.AsSpan(0, count))
        {
            if (collider.GetComponent<Fighter>() is { Health: > 0 } foe)
            {
                foe.Hurt(Damage, Transform.Position);
                Flare.Show("effects/hits/HitPhysical", foe.Heart);
                Sounds.Ins.Play("sounds/fight/Hit", foe.Heart);
            }
        }
    }
}

/// <summary>Sends a shot to where the target is.</summary>
internal sealed class Shoot : Attack
{
    /// <summary>The effect where the shot lands.</summary>
    public string Hit = "";

    protected override void Land()
    {
        Vector3 way = Target.Standing is { } target ? target.Heart - Fighter.Heart : Transform.Forward;
        Missile.Send(Effect, Hit, Fighter.Heart, way, Fighter.Foes);
    }
}
