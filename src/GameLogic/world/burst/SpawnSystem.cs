using System.Numerics;

namespace GameLogic.Burst;

/// <summary>Makes of each request what was asked for, once.</summary>
public abstract class SpawnSystem<T> : EntitySystem
{
    public override void Update(float seconds)
    {
        Column<T> requests = World.All<T>();
        foreach (Entity spawner in World.With<T>())
        {
            T settings = requests[spawner];
            World.Remove<T>(spawner);
            Spawn(settings);
        }
    }

    protected abstract void Spawn(T settings);

    /// <summary>How a body is turned whose points are measured lying on its back.</summary>
    protected static Quaternion Upright(Vector3 rotate) => Maths.Euler(-90f, rotate.Y, rotate.Z);

    protected Entity Copy(Entity template, Vector3 place)
    {
        Entity copy = World.Copy(template);
        World.All<Placement>()[copy].Position = place;
        return copy;
    }
}
