namespace Velmora.BasicLib.Download;

/// <summary>Lets the game start, if there is a whole version to start.</summary>
public class EndDownload(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    public override void Begin()
    {
        LoadDownRecordFile records = m_nodeManager.records;
        if (!records.isUnfinished && (records.hasVersion || m_nodeManager.Get<GameConfig>().zip > new Version()))
        {
            LogUtils.Log("====EndDownload======Comp");
            m_nodeManager.Tell(DownNodeManager.DOWNLOAD_FINISHEND, EDownState.complete, VarStore.CreateVarStore().AddEnum(ELaunchMsgBoxType.eDownFinish));
        }
        else
        {
            LogUtils.Error("There is no whole version that could start.");
            m_nodeManager.Tell(DownNodeManager.DOWNLOAD_FAILED, EDownState.not,
                VarStore.CreateVarStore().AddEnum(ELaunchMsgBoxType.eDownFail).AddDelegate(m_nodeManager.LuaStart).AddDelegate(null));
        }
    }
}
