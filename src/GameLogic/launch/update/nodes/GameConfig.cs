namespace Velmora.BasicLib.Download;

/// <summary>Finds out which version is here: the one that came with the program, and the one that was downloaded.</summary>
public class GameConfig(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    /// <summary>0.0 when the program came without any.</summary>
    public Version zip { get; private set; } = new();

    /// <summary>0.0.0 when nothing has been downloaded.</summary>
    public Version local { get; private set; } = VersionBaseData.FULL;

    public override void Begin()
    {
        zip = LoadDownRecordFile.Read(ProjectPath.GetStreamAssetPath(DownLoadConfig.DOWNVERSION)) ?? zip;
        local = LoadDownRecordFile.Read(ProjectPath.GetAssetbundletPath(DownLoadConfig.DOWNVERSION)) ?? local;
        if (m_nodeManager.records.hasVersion && local < zip)
        {
            // Older downloads would take the place of what a newer program has brought.
            DownLoadConfig.DelectDir();
            local = VersionBaseData.FULL;
        }
        Comp();
    }
}
