namespace Velmora.Engine;

/// <summary>One rule of an <see cref="EntityWorld"/>: what happens in a frame to all entities with certain parts.</summary>
public abstract class EntitySystem
{
    public EntityWorld World { get; internal set; } = null!;

    /// <summary>One pass over the world.</summary>
    public abstract void Update(float seconds);
}
