using System.Collections;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.BasicLib.Download;

/// <summary>Installs the packs that wait for it, one version after the other, and compares the result with the list of bundles that came along.</summary>
public class CombineLoader(List<List<CombineAsset>> versions) : EventDispatcher
{
    public const int UNCOMPRESS_START = 1000;

    /// <summary>How many bytes of packs have been installed, and how many there are, as 64-bit integers.</summary>
    public const int UNCOMPRESS_PROGRESS = 1001;

    /// <summary>It is over, well or not.</summary>
    public const int UNCOMPRESS_END = 1002;

    private long m_mLoadedSize;
    private volatile bool m_isFailed;

    /// <summary>Whether a pack could not be installed. All of them stay for another attempt.</summary>
    public bool isFailed => m_isFailed;

    /// <summary>Whether every bundle is as the list says.</summary>
    public bool isWhole { get; private set; } = true;

    public void Load()
    {
        if (versions.TrueForAll(static items => items.Count == 0))
        {
            DispatchEvent(UNCOMPRESS_END, null);
            return;
        }
        DispatchEvent(UNCOMPRESS_START, null);
        CoroutineMgr.Ins.StartRoutine(RunUnZipFile());
    }

    private IEnumerator RunUnZipFile()
    {
        long total = versions.Sum(static items => items.Sum(static item => item.source.bytes)), told = 0;
        System.Threading.Tasks.Task work = Background.Run(Install);
        while (!work.IsCompleted || told < m_mLoadedSize)
        {
            yield return null;
            if (Interlocked.Read(ref m_mLoadedSize) is long loaded && loaded != told)
            {
                told = loaded;
                DispatchEvent(UNCOMPRESS_PROGRESS, VarStore.CreateVarStore().AddInt64(loaded).AddInt64(total));
            }
        }
        DispatchEvent(UNCOMPRESS_END, null);
    }

    private void Install()
    {
        // Leaves one core to the game's frames. Versions are installed in turn, since they replace the same bundles.
        ParallelOptions options = new() { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount - 1, 1) };
        versions.ForEach(items => Parallel.ForEach(items, options, InstallPack));
        if (!m_isFailed)
        {
            isWhole = VersionAssetData.AreInstalled();
            FileUtils.DeleteDirectory(DownLoadConfig.HotFixDirCombinPath);
        }
    }

    private void InstallPack(CombineAsset item)
    {
        for (int attempt = 1; attempt <= 2; attempt++)
        {
            try
            {
                Unpack(item);
                Interlocked.Add(ref m_mLoadedSize, item.source.bytes);
                return;
            }
            catch (Exception failure)
            {
                LogUtils.Error("StreamLoader::RunUnZipFile ", item.source.localfile, ": ", failure.Message);
            }
        }
        m_isFailed = true;
    }

    private static void Unpack(CombineAsset item)
    {
        using FileStream pack = File.OpenRead(item.source.localfile);
        switch (item.merge)
        {
            case CombineAsset.MergeType.None:
                string path = ProjectPath.FindDownload(item.path) ?? throw new InvalidDataException("It leads out of the folder.");
                FileUtils.CreateDirectory(path);
                using (FileStream file = File.Create(path))
                {
                    pack.CopyTo(file);
                }
                break;
            case CombineAsset.MergeType.Merge or CombineAsset.MergeType.MergeZip:
                PackRecords.Unpack(pack, item.merge == CombineAsset.MergeType.MergeZip, ProjectPath.FindDownload);
                break;
            default:
                throw new InvalidDataException($"There is no kind of pack {item.merge}.");
        }
    }
}
