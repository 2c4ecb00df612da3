using System.Text;

namespace Velmora.BasicLib.Download;

/// <summary>Reads what the chosen versions consist of, and finds out which files of them are not here yet.</summary>
public class ContrastHotfix(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    /// <summary>The files of each version to install. Empty when there is none, or when something does not arrive: then nothing is installed.</summary>
    public List<List<CombineAsset>> versions { get; private set; } = [];

    /// <summary>Those to fetch, for each version that has any.</summary>
    public List<List<DownloadBaseData>> missing { get; private set; } = [];

    public override async void Begin()
    {
        try
        {
            List<VersionBaseData> chosen = m_nodeManager.Get<ReadWriteHotfix>().m_versionDataList;
            PublisherKey key = PublisherKey.Load();
            // On another thread: reading all present files takes longer than a frame.
            versions = await Background.Run(() => chosen.ConvertAll(version => Read(version, key)));
            missing = await Background.Run(() => versions.Select(MissingOf).Where(static files => files.Count > 0).ToList());
        }
        catch (Exception fault)
        {
            LogUtils.Error("ContrastHotfix::GetServerNotice --> ", fault.Message);
            Forget();
        }
        Comp();
    }

    /// <summary>Leaves everything as it is until the next start.</summary>
    public void Forget() => versions = [];

    /// <summary>Reads the descriptor of a version. An exception says what is wrong with it.</summary>
    private static List<CombineAsset> Read(VersionBaseData version, PublisherKey key)
    {
        byte[] descriptor = File.ReadAllBytes(version.descriptor.localfile);
        key.Check(descriptor, File.ReadAllBytes(version.signature.localfile));
        return CombineAsset.Read(Encoding.UTF8.GetString(descriptor), version);
    }

    private static List<DownloadBaseData> MissingOf(List<CombineAsset> items) =>
        [.. items.Select(static item => item.source).Where(static file => !File.Exists(file.localfile) || !file.Fits(file.localfile, out _))];
}
