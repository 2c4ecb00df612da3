using GameLogic.Client;
using Launch;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>Settles which servers the game uses in this run.</summary>
public static class Servers
{
    /// <summary>Names the address of an update server, such as "http://localhost:8080". Without it the program has its own.</summary>
    public const string Variable = "VELMORA_SERVER";

    private static Task<GameServer>? s_game;

    /// <summary>The game server in this process, if it has one.</summary>
    public static GameServer? Game => s_game?.Result;

    private static string? Named => Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } address ? address.TrimEnd('/') : null;

    /// <summary>The program's own servers; none when another one is named. Any thread may wait for them.</summary>
    public static UpdateServer? StartOwn() => Named is null ? Start() : null;

    /// <summary>An update server, with a game server that keeps its heroes among the player's files.</summary>
    public static UpdateServer Start(int port = 0)
    {
        // In the background: the launch waits for it only when it asks for its address.
        s_game = Background.Run(static () => new GameServer(Path.Combine(Folders.Persistent, "server")));
        return new UpdateServer(UpdateServer.OwnVersions, port) { Game = s_game };
    }

    /// <summary>Writes the address into the game's list of servers, which the launch reads. When that has ended, the game server gets what the game plays with.</summary>
    public static void TellGame(UpdateServer? own)
    {
        if (own?.Game is { } game)
        {
            API.AppEvent.Add(AppEventId.APP_GUIDE_FINISHED, _ => game.Result.Open(GameContent.OfGame()));
        }
        TextAsset list = Resources.Load<TextAsset>(LocalDefine.Login)!;
        Resources.Give(LocalDefine.Login, new TextAsset(list.Text.Replace(UpdateServer.AddressMark, Named ?? own!.Address)));
    }
}
