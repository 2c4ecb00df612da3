namespace GameLogic.Burst;

/// <summary>Seconds until the entity ends.</summary>
public record struct LifeTime(float Value);

/// <summary>Gives everything made from a template so many seconds to live.</summary>
public class LifeTimeAuthoring : Component, IEntityPart
{
    public float Value { get; set; }

    public void AddTo(EntityWorld world, Entity template) => world.Set(template, new LifeTime(Value));
}

public class LifeTimeSystem : EntitySystem
{
    public override void Update(float seconds)
    {
        Column<LifeTime> lives = World.All<LifeTime>();
        foreach (Entity entity in World.With<LifeTime>())
        {
            lives[entity].Value -= seconds;
            if (lives[entity].Value <= 0f)
            {
                World.DestroyLater(entity);
            }
        }
    }
}
