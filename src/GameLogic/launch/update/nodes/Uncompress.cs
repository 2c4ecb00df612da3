namespace Velmora.BasicLib.Download;

/// <summary>Installs the chosen versions, now that all of their files are here.</summary>
public class Uncompress(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    private CombineLoader m_loader = null!;

    public override void Begin()
    {
        LogUtils.Log("==下载流程：解压结点==");
        List<List<CombineAsset>> versions = m_nodeManager.Get<ContrastHotfix>().versions;
        if (versions.Count == 0 || !m_nodeManager.records.BeginInstall(m_nodeManager.Get<RequestVer>().svr))
        {
            Comp();
            return;
        }
        m_loader = new CombineLoader(versions);
        m_loader.AddEventListener(CombineLoader.UNCOMPRESS_PROGRESS, OnProgressUnCompressHandler);
        m_loader.AddEventListener(CombineLoader.UNCOMPRESS_END, OnEndUnCompressHandler);
        m_loader.Load();
    }

    private void OnProgressUnCompressHandler(VarStore store) =>
        m_nodeManager.Tell(DownNodeManager.DOWNLOAD_UNCOMPRESS, EDownState.downloading, store.Clone());

    private void OnEndUnCompressHandler(VarStore store)
    {
        if (!m_loader.isWhole)
        {
            LogUtils.Error("The bundles do not belong together. All downloads are deleted and begin again.");
            DownLoadConfig.DelectDir();
        }
        else if (!m_loader.isFailed)
        {
            m_nodeManager.records.SetVersionData();
        }
        Comp();
    }
}
