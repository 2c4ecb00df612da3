using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>
/// Tells the game its configuration and serves the published versions, on this machine only. Below any version of the
/// program lie the same documents; "/res" is the folder of versions.
/// </summary>
public sealed class UpdateServer : IDisposable
{
    /// <summary>Stands in documents for the address of this server.</summary>
    public const string AddressMark = "{UpdateServer}";

    private static string? s_ownVersions;

    private readonly string _documents = Path.Combine(Resources.Folder, "server");
    private readonly string _versions;
    private readonly WebApplication _server;

    /// <param name="versions">The folder with the published versions, which may come later.</param>
    /// <param name="port">0 takes one that is free.</param>
    public UpdateServer(string versions, int port = 0)
    {
        _versions = versions;
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, port));
        _server = builder.Build();
        _server.Run(context => Obstacle is null ? Answer(context) : Obstacle(context, Answer));
        // Elsewhere, since the main thread cannot both wait here and go on with what is awaited.
        Background.Run(() => _server.StartAsync()).Wait();
        Address = _server.Urls.Single();
    }

    /// <summary>The versions that a program's own server offers: what this project publishes, or what lies beside the content of an installed program.</summary>
    public static string OwnVersions
    {
        get => s_ownVersions ?? Path.Combine(Resources.Folder, "..", "update");
        set => s_ownVersions = value;
    }

    public string Address { get; }

    /// <summary>The game server that the configuration names. It ends with this one.</summary>
    public Task<GameServer>? Game { get; init; }

    /// <summary>Answers in the server's place, or lets it answer: the way to have a bad server.</summary>
    internal Func<HttpContext, RequestDelegate, Task>? Obstacle { get; set; }

    /// <summary>Waits until somebody ends the process.</summary>
    public void Wait() => _server.WaitForShutdown();

    public void Dispose()
    {
        Game?.Result.Dispose();
        Background.Run(async () => await _server.DisposeAsync()).Wait();
    }

    private async Task Answer(HttpContext context)
    {
        HttpResponse response = context.Response;
        string[] path = context.Request.Path.Value!.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path is ["res", "version" or "patch", ..] && Find(_versions, path[1..]) is { } file)
        {
            response.ContentLength = new FileInfo(file).Length;
            await response.SendFileAsync(file);
        }
        else if (path is (["Config", _] or [_, "Config", _]) && Find(_documents, ["Config", Path.ChangeExtension(path[^1], ".txt")]) is { } document)
        {
            string game = Game is null ? GameServer.Closed : (await Game).Address;
            byte[] text = Encoding.UTF8.GetBytes((await File.ReadAllTextAsync(document)).Replace(AddressMark, Address).Replace("{GameServer}", game));
            response.ContentType = "application/xml";
            response.ContentLength = text.Length;
            await response.Body.WriteAsync(text);
        }
        else
        {
            response.StatusCode = 404;
            response.ContentLength = 0;
        }
    }

    /// <summary>The file at a path below the folder, if there is one. No path leads out of it.</summary>
    private static string? Find(string folder, string[] path)
    {
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar, file = Path.GetFullPath(Path.Combine([root, .. path]));
        return file.StartsWith(root, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }
}
