using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Which way the particles of an effect turn.</summary>
public enum Facing
{
    /// <summary>To the camera.</summary>
    Camera,

    /// <summary>Along their way, as long as <see cref="Particles.Stretch"/> says.</summary>
    Way,

    /// <summary>Upward, like marks on the floor.</summary>
    Up,

    /// <summary>As the object is turned.</summary>
    Object,

    /// <summary>Anywhere: they tumble, as small bodies do.</summary>
    Tumbling,
}

/// <summary>
/// A particle emitter: sparks, dust, rings, splinters. A pair of values is a range, from which each particle gets a
/// random one. Particles fly along the object's forward axis.
/// </summary>
public sealed class Particles : Renderer
{
    /// <summary>The most particles that one object has at once; beyond that it emits none.</summary>
    public const int MostParticles = 2000;

    // In radians. Turned by this angle each, successive particles spread evenly around the axis.
    private const float GoldenAngle = 2.39996f;

    private static readonly Random s_random = new(1);

    private readonly List<Particle> _particles = [];
    private readonly List<MeshInstance> _instances = [];
    // Not as floats: a loop may go on for days.
    private double _time;
    private double _cycleStart;
    private float _unborn;
    private float _turn = s_random.NextSingle() * MathF.Tau;
    private bool _hasBurst;

    private record struct Particle(Vector3 Origin, Vector3 Velocity, double Born, float Life, float Size, float Angle, float Spin);

    /// <summary>Seconds from <see cref="Play"/> to the first particle.</summary>
    public float Delay { get; set; }

    /// <summary>How many seconds it emits.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loops { get; set; }

    /// <summary>How many particles are emitted at once at the beginning, and again with each loop.</summary>
    public int Burst { get; set; }

    /// <summary>How many are emitted each second.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 Life { get; set; } = new(0.5f);

    public Vector2 Speed { get; set; }

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Degrees by which a particle is turned when it is emitted.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees by which it turns each second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Half the angle of the emission cone around the forward axis, in degrees; 180 is every direction.</summary>
    public float Cone { get; set; }

    /// <summary>Distance from the middle at which particles are emitted, on a disc across the forward axis.</summary>
    public Vector2 Radius { get; set; }

    /// <summary>Degrees by which attached particles circle about the forward axis each second.</summary>
    public float Orbit { get; set; }

    /// <summary>World units a second squared, downward.</summary>
    public float Gravity { get; set; }

    /// <summary>The share of its speed that a particle loses each second, about.</summary>
    public float Drag { get; set; }

    /// <summary>The size over a particle's life, 0 to 1; without a curve it stays.</summary>
    public Curve? Growth { get; set; }

    /// <summary>The colours of a life, evenly spread.</summary>
    public Color[] Colors { get; set; } = [Color.White, Color.White.WithAlpha(0f)];

    public Facing Facing { get; set; }

    /// <summary>The height of a particle, or the length of one that follows its way, compared with its width.</summary>
    public float Stretch { get; set; } = 1f;

    /// <summary>What a particle looks like; without a mesh it is a square sheet.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>Degrees by which the sheet is bent about its upright axis: 360 makes a tube. A bent sheet stands on its place, others lie around it.</summary>
    public float Bend { get; set; }

    /// <summary>Whether particles stay with the object when it moves on.</summary>
    public bool IsAttached { get; set; }

    /// <summary>Whether the effect emits, or is about to after its delay.</summary>
    [NotCopied]
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the beginning. Going back to 0 lets the burst come again.</summary>
    [NotCopied]
    public float Time
    {
        get => (float)_time;
        set
        {
            foreach (ref Particle particle in CollectionsMarshal.AsSpan(_particles))
            {
                particle.Born += value - _time;
            }
            (_time, _cycleStart, _unborn, _hasBurst) = (value, 0.0, 0f, false);
        }
    }

    /// <summary>How many particles are alive.</summary>
    public int Count => _particles.Count;

    /// <summary>How many particles the settings ask for at once.</summary>
    public float WantedParticles => Burst + (Loops ? (Rate + Burst / Duration) * Life.Y : Rate * MathF.Min(Life.Y, Duration));

    public void Play() => IsPlaying = true;

    /// <summary>Stops emitting. Living particles fly on.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Removes all particles.</summary>
    public void Clear() => _particles.Clear();

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
        Time = 0f;
        Play();
    }

    protected override void LateUpdate()
    {
        _time += Engine.Time.Delta;
        if (IsPlaying && _time >= _cycleStart + Delay)
        {
            Emit();
        }
        RemoveDead();
    }

    internal override void Draw(Sight sight)
    {
        float scale = Transform.WorldScale.X;
        if (_particles.Count == 0 || !sight.Sees(Transform.Position, Reach * scale))
        {
            return;
        }
        if (Material == null)
        {
            Material = Material.Spark;
        }
        bool isSheet = Mesh == null && Bend == 0f;
        _instances.Clear();
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(_particles))
        {
            MeshInstance instance = Show(particle, scale, sight);
            if (!isSheet || Material.Trim(ref instance))
            {
                _instances.Add(instance);
            }
        }
        sight.Add(this, Mesh == null ? Mesh.BentSheet(Bend) : Mesh, CollectionsMarshal.AsSpan(_instances));
    }

    /// <summary>No particle gets farther from the object, unless the object itself runs away from it.</summary>
    private float Reach => Radius.Y + Speed.Y * Life.Y + MathF.Abs(Gravity) * Life.Y * Life.Y / 2f + Size.Y * MathF.Max(Stretch, 1f);

    private void Emit()
    {
        if (!_hasBurst)
        {
            _hasBurst = true;
            for (int i = Math.Min(Burst, MostParticles); i > 0; i--)
            {
                EmitOne();
            }
        }
        for (_unborn = MathF.Min(_unborn + Rate * Engine.Time.Delta, MostParticles); _unborn >= 1f; _unborn--)
        {
            EmitOne();
        }
        if (_time >= _cycleStart + Delay + Duration)
        {
            (_cycleStart, _hasBurst) = (_time - Delay, false);
            IsPlaying = Loops;
        }
    }

    private void EmitOne()
    {
        if (_particles.Count >= MostParticles)
        {
            return;
        }
        _turn = (_turn + GoldenAngle) % MathF.Tau;
        (float sin, float cos) = MathF.SinCos(_turn);
        Vector3 aside = new(cos, sin, 0f);
        // Uniform over the spherical cap inside the cone.
        float along = 1f - s_random.NextSingle() * (1f - MathF.Cos(Cone * Maths.DegToRad));
        Vector3 way = aside * MathF.Sqrt(MathF.Max(1f - along * along, 0f)) + Vector3.UnitZ * along;
        Vector3 origin = aside * MathF.Sqrt(Between(Radius * Radius)), velocity = way * Between(Speed);
        if (!IsAttached)
        {
            (origin, velocity) = (Transform.ToWorld(origin), Transform.DirectionToWorld(velocity) * Transform.WorldScale.X);
        }
        _particles.Add(new Particle(origin, velocity, _time, Between(Life), Between(Size), Between(Angle), Between(Spin)));
    }

    private void RemoveDead()
    {
        int kept = 0;
        Span<Particle> particles = CollectionsMarshal.AsSpan(_particles);
        foreach (ref readonly Particle particle in particles)
        {
            if (_time - particle.Born < particle.Life)
            {
                particles[kept++] = particle;
            }
        }
        _particles.RemoveRange(kept, particles.Length - kept);
    }

    private MeshInstance Show(in Particle particle, float scale, Sight sight)
    {
        float age = (float)(_time - particle.Born), share = Maths.Clamp01(age / particle.Life);
        (Vector3 place, Vector3 velocity) = Fly(particle, age);
        if (IsAttached)
        {
            Quaternion orbit = Maths.Euler(0f, 0f, Orbit * age);
            velocity = Vector3.Transform(velocity + new Vector3(-place.Y, place.X, 0f) * (Orbit * Maths.DegToRad), orbit);
            (place, velocity) = (Transform.ToWorld(Vector3.Transform(place, orbit)), Transform.DirectionToWorld(velocity) * scale);
        }
        float size = particle.Size * scale * (Growth is null ? 1f : Growth.Evaluate(share));
        float angle = particle.Angle + particle.Spin * age;
        if (Facing == Facing.Camera && Mesh == null)
        {
            // Pulled toward the camera, or the sheet would cut into the floor.
            size *= sight.Approach(ref place, size / 2f);
        }
        Matrix4x4 turn = Facing switch
        {
            Facing.Way => Along(velocity, sight.Rotation),
            Facing.Up => Matrix4x4.CreateFromQuaternion(Maths.Euler(90f, angle, 0f)),
            Facing.Object => Matrix4x4.CreateFromQuaternion(Transform.Rotation * (Mesh == null && Bend == 0f ? Maths.Euler(0f, 0f, angle) : Maths.Euler(0f, angle, 0f))),
            Facing.Tumbling => Matrix4x4.CreateFromQuaternion(Maths.Euler(angle, angle * 1.7f, angle * 0.6f)),
            _ => Matrix4x4.CreateFromQuaternion(sight.Rotation * Maths.Euler(0f, 0f, angle)),
        };
        Matrix4x4 world = Matrix4x4.CreateScale(size, size * Stretch, size) * turn;
        world.Translation = place;
        return new MeshInstance(world, Mix(Colors, share));
    }

    /// <summary>Where a particle is after some time, and how fast.</summary>
    private (Vector3 Place, Vector3 Velocity) Fly(in Particle particle, float age)
    {
        Vector3 pull = new(0f, -Gravity, 0f);
        if (Drag < 0.01f)
        {
            return (particle.Origin + particle.Velocity * age + pull * (age * age / 2f), particle.Velocity + pull * age);
        }
        float left = MathF.Exp(-Drag * age), way = (1f - left) / Drag;
        return (particle.Origin + particle.Velocity * way + pull * ((age - way) / Drag), particle.Velocity * left + pull * way);
    }

    /// <summary>A sheet whose upper edge leads the way and whose face is turned to the camera as far as that allows.</summary>
    private static Matrix4x4 Along(Vector3 velocity, Quaternion camera)
    {
        Vector3 up = Maths.Normalize(velocity), look = Vector3.Transform(Vector3.UnitZ, camera);
        Vector3 right = Maths.Normalize(Vector3.Cross(up, look));
        if (right == Vector3.Zero)
        {
            return Matrix4x4.CreateFromQuaternion(camera);
        }
        Vector3 forward = Vector3.Cross(right, up);
        return new Matrix4x4(right.X, right.Y, right.Z, 0f, up.X, up.Y, up.Z, 0f, forward.X, forward.Y, forward.Z, 0f, 0f, 0f, 0f, 1f);
    }

    internal static Color Mix(Color[] colors, float share)
    {
        if (colors.Length < 2)
        {
            return colors.Length == 0 ? Color.White : colors[0];
        }
        float at = share * (colors.Length - 1);
        int first = Math.Min((int)at, colors.Length - 2);
        return Color.Lerp(colors[first], colors[first + 1], at - first);
    }

    private static float Between(Vector2 ends) => ends.X + (ends.Y - ends.X) * s_random.NextSingle();
}
