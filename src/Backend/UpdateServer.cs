using System.Net.Sockets;
using System.Text;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>
/// Tells the game its configuration and serves the published versions, on this machine only. Below any version of the
/// program lie the same documents; "/res" is the folder of versions. Each connection gets one answer.
/// </summary>
public sealed class UpdateServer : IDisposable
{
    /// <summary>Stands in documents for the address of this server.</summary>
    public const string AddressMark = "{UpdateServer}";

    // In bytes.
    private const int LongestRequest = 8192;

    private static string? s_ownVersions;

    private readonly string _documents = Path.Combine(Resources.Folder, "server");
    private readonly string _versions;
    private readonly LocalListener _listener;

    /// <param name="versions">The folder with the published versions, which may come later.</param>
    /// <param name="port">0 takes one that is free.</param>
    public UpdateServer(string versions, int port = 0)
    {
        _versions = versions;
        _listener = new LocalListener(port, Serve);
    }

    /// <summary>The versions that a program's own server offers: what this project publishes, or what lies beside the content of an installed program.</summary>
    public static string OwnVersions
    {
        get => s_ownVersions ?? Path.Combine(Resources.Folder, "..", "update");
        set => s_ownVersions = value;
    }

    public string Address => "http://" + _listener.Address;

    /// <summary>The game server that the configuration names. It ends with this one.</summary>
    public Task<GameServer>? Game { get; init; }

    /// <summary>For tests of bad servers: answers a path in this server's place, or returns false to let it answer.</summary>
    internal Func<string, Stream, Task<bool>>? Obstacle { get; set; }

    public void Dispose()
    {
        Game?.Result.Dispose();
        _listener.Close(TimeSpan.Zero);
    }

    /// <summary>Begins an answer.</summary>
    /// <param name="status">200 when all is well.</param>
    /// <param name="length">How many bytes follow; when it is not told, the connection's end is that of the answer.</param>
    internal static async Task Begin(Stream connection, int status, long? length)
    {
        string size = length is null ? "" : $"Content-Length: {length}\r\n";
        await connection.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status} \r\n{size}Connection: close\r\n\r\n"));
    }

    private async Task Serve(NetworkStream connection)
    {
        if (await ReadPath(connection) is { } path && (Obstacle is null || !await Obstacle(path, connection)))
        {
            await Answer(path, connection);
        }
    }

    /// <summary>Reads a request, of which only the path counts. None when it is no request.</summary>
    private static async Task<string?> ReadPath(NetworkStream connection)
    {
        byte[] request = new byte[LongestRequest];
        int length = 0, more;
        while (length < request.Length && (more = await connection.ReadAsync(request.AsMemory(length))) > 0)
        {
            length += more;
            if (request.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
            {
                return Encoding.ASCII.GetString(request, 0, length).Split(' ', 3) is [_, { } target, _] ? Uri.UnescapeDataString(target.Split('?')[0]) : null;
            }
        }
        return null;
    }

    private async Task Answer(string address, NetworkStream connection)
    {
        string[] path = address.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path is ["res", "version" or "patch", ..] && Find(Path.Combine(_versions, path[1]), path[2..]) is { } file)
        {
            await using FileStream content = File.OpenRead(file);
            await Begin(connection, 200, content.Length);
            await content.CopyToAsync(connection);
        }
        else if (path is (["Config", _] or [_, "Config", _]) && Find(_documents, ["Config", Path.ChangeExtension(path[^1], ".txt")]) is { } document)
        {
            string game = Game is null ? "" : (await Game).Address;
            byte[] text = Encoding.UTF8.GetBytes((await File.ReadAllTextAsync(document)).Replace(AddressMark, Address).Replace("{GameServer}", game));
            await Begin(connection, 200, text.Length);
            await connection.WriteAsync(text);
        }
        else
        {
            await Begin(connection, 404, 0);
        }
    }

    /// <summary>The file at a path below the folder, if there is one. No path leads out of it.</summary>
    private static string? Find(string folder, string[] path)
    {
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar, file = Path.GetFullPath(Path.Combine([root, .. path]));
        return file.StartsWith(root, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }
}
