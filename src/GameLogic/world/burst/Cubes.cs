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

/// <summary>Lets old cubes fall through the floor, and ends them below it.</summary>
public class DestroyCubeTimeSystem : EntitySystem
{
    private const float FALL_SECONDS = 1f;
    private const float DEPTH = -3f;

    public override void Update(float seconds)
    {
        (Column<DestroyCubeTime> times, Column<Placement> places) = (World.All<DestroyCubeTime>(), World.All<Placement>());
        foreach (Entity cube in World.With<Placement, DestroyCubeTime>())
        {
            times[cube].time -= seconds;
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
