using System.Numerics;

namespace GameLogic.Burst;

/// <summary>Seconds until a boss's cube bounces.</summary>
public record struct DelayMoveBossCubeTime(float speed, float value);

/// <summary>A cube of a boss that grows.</summary>
/// <param name="scale">How large the boss is by now.</param>
/// <param name="position">Where the boss was.</param>
/// <param name="rotate">How he was turned, in degrees.</param>
/// <param name="ogPosition">The cube's place in him.</param>
public record struct EnlargeBossCube(float scale, Vector3 position, Vector3 rotate, Vector3 ogPosition);

/// <summary>A cube of a boss that bounces.</summary>
/// <param name="velocity">Units upward in each thirtieth of a second.</param>
/// <param name="gravity">How much the velocity changes in a second.</param>
/// <param name="damping">How much of it a bounce leaves.</param>
/// <param name="finished">Whether it has come to rest.</param>
public record struct Gravity(float velocity, float gravity, float damping, bool finished);

public class SpawnBossCubeSystem : SpawnSystem<BossSettings>
{
    private const float BOUNCE_SPEED = 0.5f;
    private const float BOUNCE_DELAY = 1f;

    protected override void Spawn(BossSettings settings)
    {
        World.Set(settings.entity, settings.look);
        World.Set(settings.entity, new DelayMoveBossCubeTime(BOUNCE_SPEED, BOUNCE_DELAY));
        Quaternion turn = Upright(settings.rotate);
        foreach (Vector3 vertex in settings.vertices)
        {
            World.Set(Copy(settings.entity, settings.position + Vector3.Transform(vertex, turn)), new EnlargeBossCube(1f, settings.position, settings.rotate, vertex));
        }
    }
}

/// <summary>Lets a boss grow to twice his size.</summary>
public class EnlargeBossCubeAuthoring : EntitySystem
{
    public override void Update(float seconds) =>
        EntityWorld.RunAll(World.With<Placement, EnlargeBossCube>(), new EnlargeBossCubeHandler(World.All<Placement>(), World.All<EnlargeBossCube>(), seconds));

    private readonly struct EnlargeBossCubeHandler(Column<Placement> places, Column<EnlargeBossCube> cubes, float seconds) : IEntityJob
    {
        private const float MAX_SCALE = 2f;
        private const float GROWTH = 10f;

        public void Run(Entity entity)
        {
            ref EnlargeBossCube cube = ref cubes[entity];
            cube.scale = MathF.Min(cube.scale + GROWTH * seconds, MAX_SCALE);
            places[entity].Position = cube.position + Vector3.Transform(cube.ogPosition * cube.scale, Maths.Euler(-90f, cube.rotate.Y, cube.rotate.Z));
        }
    }
}

/// <summary>Lets go of the cubes, each a little differently.</summary>
public class DelayMoveBossCubeTimeSystem : EntitySystem
{
    private const float BOUNCE_SECONDS = 3f;

    public override void Update(float seconds)
    {
        Column<DelayMoveBossCubeTime> delays = World.All<DelayMoveBossCubeTime>();
        foreach (Entity cube in World.With<DelayMoveBossCubeTime>())
        {
            delays[cube].value -= seconds;
            if (delays[cube].value <= 0f)
            {
                float damping = Chance.Range(0.5f, 0.8f), gravity = Chance.Range(-9.8f, -8.8f), velocity = Chance.Range(1.5f, 2f);
                World.Set(cube, new Gravity(velocity, gravity, damping, finished: false));
                World.Set(cube, new LifeTime(BOUNCE_SECONDS));
                World.RemoveLater<EnlargeBossCube>(cube);
                World.RemoveLater<DelayMoveBossCubeTime>(cube);
            }
        }
    }
}

public class GravitySystem : EntitySystem
{
    public override void Update(float seconds) =>
        EntityWorld.RunAll(World.With<Placement, Gravity>(), new GravityMoveSystem(World.All<Placement>(), World.All<Gravity>(), seconds));

    private readonly struct GravityMoveSystem(Column<Placement> places, Column<Gravity> cubes, float seconds) : IEntityJob
    {
        private const float FLOOR = 1f;
        private const float REST = 0.05f;

        public void Run(Entity entity)
        {
            ref Gravity cube = ref cubes[entity];
            ref float height = ref places[entity].Position.Y;
            bool lands = height <= FLOOR && cube.velocity < 0f;
            height = MathF.Max(height, FLOOR);
            if (lands)
            {
                cube.velocity *= -cube.damping;
            }
            cube.velocity += cube.gravity * seconds;
            // At the top of a jump it is as slow, but by no means at rest.
            if (lands && cube.velocity <= REST)
            {
                cube.finished = true;
            }
            else
            {
                height += cube.velocity * ExplosionManager.STEPS_PER_SECOND * seconds;
            }
        }
    }
}

public class DestroyBossSystem : EntitySystem
{
    public override void Update(float seconds)
    {
        Column<Gravity> cubes = World.All<Gravity>();
        foreach (Entity cube in World.With<Gravity>())
        {
            if (cubes[cube].finished)
            {
                World.DestroyLater(cube);
            }
        }
    }
}
