namespace Velmora.BasicLib.Download;

/// <summary>Chooses what to install, the full package or the versions that are missing, and fetches the descriptors of it.</summary>
public class ReadWriteHotfix(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    /// <summary>The entries to install, in this order.</summary>
    public List<VersionBaseData> m_versionDataList { get; private set; } = [];

    public override void Begin()
    {
        GameConfig here = m_nodeManager.Get<GameConfig>();
        RequestVer server = m_nodeManager.Get<RequestVer>();
        LogUtils.Log("====读写hotfix文件ReadWriteHotfix==localVer=", here.local.ToString(), "  svrVer=", server.svr.ToString(), " zipVer = ", here.zip.ToString());
        m_versionDataList = Choose(server.svr, server.entries, here.local, here.zip);
        if (m_versionDataList.Count == 0 && server.entries.Count > 0 && m_nodeManager.records.isUnfinished)
        {
            // The server has taken back the version that was being installed when the program ended.
            DownLoadConfig.DelectDir();
            m_versionDataList = Choose(server.svr, server.entries, VersionBaseData.FULL, here.zip);
        }
        m_nodeManager.downloads.Execute(
            m_versionDataList.SelectMany(static entry => (DownloadBaseData[])[entry.descriptor, entry.signature]),
            threadNum: 1,
            new DownloadManager.Owner(Comp, _ => GiveUp(), _ => GiveUp()));
    }

    internal static List<VersionBaseData> Choose(Version svr, List<VersionBaseData> entries, Version local, Version zip)
    {
        if (svr == local)
        {
            // What was downloaded for this version and still waits was never installed.
            return [.. entries.Where(static entry => File.Exists(entry.descriptor.localfile)).OrderBy(static entry => entry.version)];
        }
        if (svr < local || svr <= zip)
        {
            return [];
        }
        if (entries.Find(static entry => entry.version == VersionBaseData.FULL) is not { } full)
        {
            LogUtils.Error("===读写hotfix文件==baseData == null=");
            return [];
        }
        List<VersionBaseData> newer = [.. entries.Where(entry => entry.version > local)];
        long size = newer.Sum(static entry => entry.size);
        return local == VersionBaseData.FULL || full.size < size ? [full] : size > 0 ? newer : [];
    }

    /// <summary>Installs nothing: a version whose descriptors do not arrive waits for the next start.</summary>
    private void GiveUp()
    {
        LogUtils.Warning("==ReadWriteHotfix=下载失败==");
        m_nodeManager.downloads.Stop();
        m_versionDataList = [];
        Comp();
    }
}
