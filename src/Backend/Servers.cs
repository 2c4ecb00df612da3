using Launch;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>Settles which servers the game uses in this run.</summary>
public static class Servers
{
    /// <summary>Names the address of an update server, such as "http://localhost:8080". Without it the program has its own.</summary>
    public const string Variable = "VELMORA_SERVER";

    private static string? Named => Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } address ? address.TrimEnd('/') : null;

    /// <summary>The program's own server; none when another one is named. Any thread may wait for it.</summary>
    public static UpdateServer? StartOwn() => Named is null ? new UpdateServer(UpdateServer.OwnVersions) : null;

    /// <summary>Writes the address into the game's list of servers, which the launch reads.</summary>
    public static void TellGame(UpdateServer? own)
    {
        TextAsset list = Resources.Load<TextAsset>(LocalDefine.Login)!;
        Resources.Give(LocalDefine.Login, new TextAsset(list.Text.Replace(UpdateServer.AddressMark, Named ?? own!.Address)));
    }
}
