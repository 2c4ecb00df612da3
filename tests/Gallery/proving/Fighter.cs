using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>A figure from its pool that fights. Its tree decides what it does; here is what happens to it.</summary>
internal abstract class Fighter : Pooled
{
    private const float Recoil = 6f;

    private MeshRenderer _skin = null!;
    private Transform _heart = null!;

    public AnimationPlayer Body { get; private set; } = null!;

    public NavigationAgent Agent { get; private set; } = null!;

    /// <summary>The layers of those whom it fights.</summary>
    public abstract int Foes { get; }

    /// <summary>How many blows it can still take.</summary>
    public int Health { get; protected set; }

    /// <summary>The middle of its body, where shots begin and blows land.</summary>
    public Vector3 Heart => _heart.Position;

    /// <summary>The colour in which it flashes when it is hurt.</summary>
    protected abstract Color Pain { get; }

    protected BehaviorTree Mind { get; private set; } = null!;

    public override void Instance()
    {
        (_skin, _heart) = (GetComponent<MeshRenderer>()!, Transform.Find("Center")!);
        (Body, Agent, Mind) = (GetComponent<AnimationPlayer>()!, GetComponent<NavigationAgent>()!, GetComponent<BehaviorTree>()!);
    }

    public override void Allocate()
    {
        base.Allocate();
        Mind.Run();
    }

    /// <summary>Takes a blow: a flash, and a push away from where it came.</summary>
    public virtual void Hurt(int damage, Vector3 from)
    {
        Health -= damage;
        Agent.Velocity = Maths.Normalize((Transform.Position - from) with { Y = 0f }) * Recoil;
        _skin.Flash = Pain;
        Tween.To(_skin, static skin => skin.Flash, static (skin, flash) => skin.Flash = flash, Pain.WithAlpha(0f), 0.25f);
    }

    // Blows, hits and births play to their ends. Else the legs do what the way asks for.
    protected override void LateUpdate()
    {
        if (Body.Current is null or { Loops: true })
        {
            Body.CrossFade(Agent.Velocity.LengthSquared() > 1f ? "run" : "idle", 0.12f);
        }
    }
}

/// <summary>The variable of a tree that holds a fighter.</summary>
internal sealed class SharedFighter : SharedVariable<Fighter>
{
    /// <summary>The fighter, as long as it stands. Pooled ones may fight somewhere else by now.</summary>
    public Fighter? Standing => Value is { invalid: false, Health: > 0 } ? Value : null;
}
