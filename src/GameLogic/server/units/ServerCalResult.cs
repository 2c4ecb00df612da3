namespace GameLogic.Server;

/// <summary>What an attack does to a unit. Who gets one from a calculation gives it back with <see cref="Release"/>.</summary>
public class ServerCalResult
{
    private static readonly ObjectPool<ServerCalResult> s_objectPool = new(null, static result => result.Clear());

    public AtkType type { get; set; }

    public int hurtValue { get; set; }

    public ServerProp attack { get; set; } = null!;

    public ServerProp defense { get; set; } = null!;

    public static ServerCalResult Get() => s_objectPool.Get();

    public static void Release(ServerCalResult result) => s_objectPool.Release(result);

    public void Clear()
    {
        type = AtkType.None;
        hurtValue = 0;
    }
}
