using System.Numerics;

namespace GameLogic.Burst;

/// <summary>Seconds that a cube has left; in the last one nothing holds it any more.</summary>
public record struct DestroyCubeTime(float time);

public class SpawnCubeSystem : SpawnSystem<CubeSettings>
{
    private const float SECONDS = 3f;

    protected override void Spawn(CubeSettings settings)
    {
        World.Set(settings.entity, new DestroyCubeTime(SECONDS));
        World.Set(settings.entity, settings.look);
        Quaternion turn = Upright(settings.rotate);
        foreach (Vector3 vertex in settings.vertices)
        {
            Vector3 place = settings.position + Vector3.Transform(vertex, turn);
            World.Set(Copy(settings.entity, place), new Motion((place - settings.attachPos) * settings.speed));
        }
    }
}

/// <summary>Lets cubes shrink to crumbs and old ones fall through the floor, below which they end.</summary>
public class DestroyCubeTimeSystem : EntitySystem
{
    private const float FALL_SECONDS = 1f;
    private const float DEPTH = -3f;

    /// <summary>How much of their size cubes lose in a second, so that they do not hide the fight; twice as much when there are this many.</summary>
    private const float SHRINKING = 0.65f;
    private const float CROWD = 3000f;

    /// <summary>The size at which cubes stop shrinking. The more there are, the smaller it is; from this many on they vanish.</summary>
    private const float CRUMB = 0.17f;
    private const float MOST_CRUMBS = 500f;

    public override void Update(float seconds)
    {
        (Column<DestroyCubeTime> times, Column<Placement> places) = (World.All<DestroyCubeTime>(), World.All<Placement>());
        EntityQuery cubes = World.With<Placement, DestroyCubeTime>();
        int count = 0;
        foreach (Entity _ in cubes)
        {
            count++;
        }
        float crumb = CRUMB * MathF.Max(1f - count / MOST_CRUMBS, 0f), loss = SHRINKING * (1f + count / CROWD) * seconds;
        foreach (Entity cube in cubes)
        {
            times[cube].time -= seconds;
            ref float size = ref places[cube].Scale;
            size = MathF.Min(size, MathF.Max(size - loss, crumb));
            if (places[cube].Position.Y < DEPTH)
            {
                World.DestroyLater(cube);
            }
            else if (times[cube].time < FALL_SECONDS && World.Has<Solid>(cube))
            {
                World.Set(cube, new GravityFactor(1f));
                World.RemoveLater<Solid>(cube);
            }
        }
    }
}
