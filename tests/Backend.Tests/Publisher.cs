using System.Collections.Concurrent;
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
    private readonly ConcurrentDictionary<string, Fault> _faults = [];

    public Publisher()
    {
        _shop.Write("local/Config/Build.txt", "ListKey=0123456789a\nListVector=a9876543210\n");
        _shop.Write("tables/Item.csv", "id\n1\n");
        _shop.Write("texts/English/UiString.txt", "Yes=Yes\n");
        _shop.Write("scripts/Global/Global.lua", "x = 1\n");
        _key = new SigningKey(Path.Combine(Folder, "keys", "update.pem"), Published);
        Release("1.0.0");
        Record("Sea", 1);
        Record("Wind", 2);
        _versions = new PublishedVersions(Published, _key);
        Server = new UpdateServer(Published) { Obstacle = Pass };
    }

    public UpdateServer Server { get; }

    /// <summary>The built content, which comes with the program.</summary>
    public string Packaged => _shop.Packaged;

    public string Published => Path.Combine(Folder, "update");

    /// <summary>Which packs the server was asked for.</summary>
    public List<string> Fetched { get; } = [];

    private string Former => Path.Combine(Folder, "former");

    private string Folder => Path.GetDirectoryName(_shop.Sources)!;

    /// <summary>Makes a program whose content has that version.</summary>
    public void Release(string version)
    {
        Write("local/Config/Version.txt", $"{version}|100|1.0.0|1");
        ProgramVersion.Package(Packaged, _key);
    }

    public void Write(string source, string text)
    {
        _shop.Write(source, text);
        _shop.Build();
    }

    /// <summary>Packages a sound, which nothing makes smaller.</summary>
    public void Record(string name, int seed)
    {
        byte[] noise = new byte[60_000];
        new Random(seed).NextBytes(noise);
        string folder = Directory.CreateDirectory(Path.Combine(Packaged, "Sounds", name)).FullName;
        File.WriteAllBytes(Path.Combine(folder, "Clip.txt"), noise);
    }

    /// <summary>Publishes what has changed, and gives the version.</summary>
    public string? Publish()
    {
        Replace(Former, Published);
        return _versions.Publish(Packaged)?.ToString();
    }

    /// <summary>Offers again what was there before the last version.</summary>
    public void TakeBack() => Replace(Published, Former);

    /// <summary>From now on the server answers badly when it is asked for a file, a path below the published folder.</summary>
    public void Spoil(string file, Fault fault) => _faults[file] = fault;

    /// <summary>Ends all faults, and forgets what the server was asked for.</summary>
    public void Mend()
    {
        _faults.Clear();
        Fetched.Clear();
    }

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

    private static void Replace(string folder, string by)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
        foreach (string file in Directory.Exists(by) ? Directory.GetFiles(by, "*", SearchOption.AllDirectories) : [])
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(by, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private async Task<bool> Pass(string path, Stream connection)
    {
        const string Versions = "/res/";
        if (!path.StartsWith(Versions, StringComparison.Ordinal))
        {
            return false;
        }
        string file = path[Versions.Length..];
        if (file.StartsWith("patch/", StringComparison.Ordinal))
        {
            lock (Fetched)
            {
                Fetched.Add(file["patch/".Length..]);
            }
        }
        if (!_faults.TryGetValue(file, out Fault fault))
        {
            return false;
        }
        await fault.Answer(connection, Path.Combine(Published, file));
        return true;
    }
}
