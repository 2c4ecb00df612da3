using System.Diagnostics;
using System.Security.Cryptography;
using Velmora.Backend;
using Velmora.BasicLib.Download;

namespace Velmora.Bench;

/// <summary>How long an update of 200 MB takes, beside the time that other programs need for the same files.</summary>
internal sealed class UpdateFigures : Figures
{
    private const int Packs = 25;
    private const int PackSize = 8 << 20;
    private const int FilesPerPack = 2;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
    private double _longestFrame;

    public override void Measure()
    {
        byte[] file = ZippedFile(PackSize / FilesPerPack);
        using HeadlessHost host = new(realTime: true);
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        List<CombineAsset> packs = [.. Enumerable.Range(0, Packs).Select(number => WritePack(number, file))];
        using UpdateServer server = new(_folder);
        DownLoadConfig.AmsUrl = server.Address + "/res";

        DownloadManager downloads = new(new LoadDownRecordFile());
        Print("fetch 200 MB of packs", Run(host, done =>
            downloads.Execute(packs.Select(static pack => pack.source), threadNum: 2, new DownloadManager.Owner(done, static _ => { }, static _ => { }))));
        CombineLoader loader = new([packs]);
        Print("install them", Run(host, done =>
        {
            loader.AddEventListener(CombineLoader.UNCOMPRESS_END, _ => done());
            loader.Load();
        }));
        Print("longest frame meanwhile", _longestFrame);

        string[] files = Directory.GetFiles(Path.Combine(_folder, "patch"));
        Print("copy them", Run(() => Array.ForEach(files, static pack => File.Copy(pack, pack + ".copy"))));
        File.WriteAllBytes(Path.Combine(_folder, "file.lzma"), file);
        Print("xz -d for the same files", Run(() =>
        {
            string[] same = [.. Enumerable.Repeat(Path.Combine(_folder, "file.lzma"), Packs * FilesPerPack)];
            using Process xz = Process.Start(new ProcessStartInfo("sh", ["-c", "xz --format=lzma -dc \"$@\" > \"$0\"", Path.Combine(_folder, "plain"), .. same]))!;
            xz.WaitForExit();
        }));
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>A file that has about that size when it is compressed. Programs are as dense as a game's content.</summary>
    private static byte[] ZippedFile(int size)
    {
        using MemoryStream plain = new(), zipped = new();
        foreach (string library in Directory.GetFiles(AppContext.BaseDirectory, "*.dll").Order(StringComparer.Ordinal).TakeWhile(_ => plain.Length < size * 2.5))
        {
            plain.Write(File.ReadAllBytes(library));
        }
        plain.Position = 0;
        ZipUtils.Zip(plain, zipped);
        return zipped.ToArray();
    }

    private CombineAsset WritePack(int number, byte[] file)
    {
        using MemoryStream pack = new();
        using BinaryWriter writer = new(pack);
        for (int i = 0; i < FilesPerPack; i++)
        {
            PackRecords.Write(writer, $"resources/{number}-{i}.velpack", file);
        }
        byte[] bytes = pack.ToArray();
        Directory.CreateDirectory(Path.Combine(_folder, "patch"));
        File.WriteAllBytes(Path.Combine(_folder, "patch", $"{number}.pack"), bytes);
        DownloadBaseData source = new($"patch/{number}.pack", bytes.Length, Convert.ToHexString(MD5.HashData(bytes)), Convert.ToHexString(SHA256.HashData(bytes)));
        return new CombineAsset($"{number}.pack", CombineAsset.MergeType.MergeZip, source);
    }

    /// <summary>Milliseconds until the work says that it is done, in a game that goes on.</summary>
    private double Run(HeadlessHost host, Action<Action> begin)
    {
        bool isDone = false;
        return Run(() =>
        {
            begin(() => isDone = true);
            while (!isDone)
            {
                _longestFrame = Math.Max(_longestFrame, Run(() => host.Step()));
                Thread.Sleep(1);
            }
        });
    }

    private static double Run(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
