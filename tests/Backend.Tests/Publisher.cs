using Microsoft.AspNetCore.Http;
using Velmora.Content.Publish;
using Velmora.Content.Tests;
using Xunit;

namespace Velmora.Backend.Tests;

/// <summary>Somebody who makes and publishes a small game, and the server that offers it.</summary>
internal sealed class Publisher : IDisposable
{
    private readonly Workshop _shop = new();
    private readonly SigningKey _key;
    private readonly PublishedVersions _versions;

    public Publisher()
    {
        _shop.Write("local/Config/Build.txt", "ListKey=0123456789a\nListVector=a9876543210\n");
        _shop.Write("local/Config/Version.txt", "1.0.0|100|1.0.0|1");
        _shop.Write("tables/Item.csv", "id\n1\n");
        _shop.Write("texts/English/UiString.txt", "Yes=Yes\n");
        _shop.Write("scripts/Global/Global.lua", "x = 1\n");
        _shop.Build();
        _key = new SigningKey(Path.Combine(Folder, "keys", "update.pem"));
        ProgramVersion.Package(Packaged, _key);
        Record("Sea", 1);
        Record("Wind", 2);
        _versions = new PublishedVersions(Published, _key);
        Server = new UpdateServer(Published) { Obstacle = Pass };
    }

    public UpdateServer Server { get; }

    /// <summary>The built content, which comes with the program.</summary>
    public string Packaged => _shop.Packaged;

    public string Published => Path.Combine(Folder, "update");

    /// <summary>Stands before each answer of the server; none lets it do its work.</summary>
    public Func<HttpContext, RequestDelegate, Task>? Fault { get; set; }

    /// <summary>Which packs the server was asked for.</summary>
    public List<string> Fetched { get; } = [];

    private string Folder => Path.GetDirectoryName(_shop.Sources)!;

    public void Write(string source, string text)
    {
        _shop.Write(source, text);
        _shop.Build();
    }

    /// <summary>Packages a sound, which nothing makes smaller.</summary>
    public void Record(string name, int seed)
    {
        byte[] noise = new byte[200_000];
        new Random(seed).NextBytes(noise);
        string folder = Directory.CreateDirectory(Path.Combine(Packaged, "Sounds", name)).FullName;
        File.WriteAllBytes(Path.Combine(folder, "Clip.txt"), noise);
    }

    /// <summary>Publishes what has changed, and gives the version.</summary>
    public string? Publish() => _versions.Publish(Packaged)?.ToString();

    /// <summary>Whether a folder holds the bundles of the newest version, all of them, and nothing that waits.</summary>
    public void AssertInstalled(string home)
    {
        string bundles = Directory.GetDirectories(Path.Combine(Published, "bundles")).Single(), installed = Path.Combine(home, "AssetBundle");
        Assert.Equal($"version={Path.GetFileName(bundles)}\n", File.ReadAllText(Path.Combine(installed, "down_version.text")));
        Assert.All(Directory.GetFiles(bundles, "*", SearchOption.AllDirectories), bundle =>
            Assert.Equal(File.ReadAllBytes(bundle), File.ReadAllBytes(Path.Combine(installed, Path.GetRelativePath(bundles, bundle)))));
        Assert.False(Directory.Exists(Path.Combine(installed, "combine")));
    }

    public void Dispose()
    {
        Server.Dispose();
        _key.Dispose();
        _shop.Dispose();
    }

    private Task Pass(HttpContext context, RequestDelegate answer)
    {
        if (context.Request.Path.StartsWithSegments("/res/patch", out PathString pack))
        {
            lock (Fetched)
            {
                Fetched.Add(pack.Value![1..]);
            }
        }
        return Fault is null ? answer(context) : Fault(context, answer);
    }
}
