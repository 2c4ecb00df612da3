namespace Velmora.BasicLib.Download;

/// <summary>Fetches the missing files, one version after the other, once the player agrees.</summary>
public class DownDiffFile(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    private const double SPEED_WINDOW = 2;

    private Queue<List<DownloadBaseData>> m_queueDatas = [];
    private int m_totalFileNum;
    private long m_totalBytes;
    private long m_lastTempBytes;
    private long m_lastBytes;
    private long m_speedBytes;
    private long m_lastSpeedBytes;
    private double m_speedTime;

    public override void Begin()
    {
        m_queueDatas = new Queue<List<DownloadBaseData>>(m_nodeManager.Get<ContrastHotfix>().missing);
        if (m_queueDatas.Count == 0)
        {
            Comp();
            return;
        }
        m_totalFileNum = m_queueDatas.Sum(static files => files.Count);
        m_totalBytes = m_queueDatas.Sum(static files => files.Sum(static file => file.bytes));
        LogUtils.Log("====执行热更要下载的文件数据与大小==totalFileNum=", m_totalFileNum.ToString(), "  totalBytes=", m_totalBytes.ToString());
        m_speedTime = Time.Real;
        Progress(0, 0);
        Tell(DownNodeManager.DOWNLOAD_START, VarStore.CreateVarStore()
            .AddEnum(ELaunchMsgBoxType.eHotFixConfirmat).AddInt(m_totalFileNum).AddFloat(m_totalBytes).AddDelegate(CheckDown));
    }

    private void CheckDown()
    {
        m_lastTempBytes = m_lastBytes;
        if (m_queueDatas.TryDequeue(out List<DownloadBaseData>? files))
        {
            m_nodeManager.downloads.Execute(files, threadNum: 2, new DownloadManager.Owner(CompAllDownload, Reconnect, Failed, Progress));
        }
        else
        {
            Comp();
        }
    }

    private void CompAllDownload()
    {
        if (m_nodeManager.downloads.hasSkipped)
        {
            m_nodeManager.Get<ContrastHotfix>().Forget();
        }
        CheckDown();
    }

    private void Reconnect(Action resume)
    {
        LogUtils.Log("===Reconnect==断网重连===");
        Tell(DownNodeManager.DOWNLOAD_RECONNECT, VarStore.CreateVarStore().AddEnum(ELaunchMsgBoxType.eDownReconnect).AddDelegate(resume));
    }

    private void Failed(Action resume)
    {
        LogUtils.Log("===Failed==下载失败===");
        Action skip = m_nodeManager.downloads.AddFilterFile;
        Tell(DownNodeManager.DOWNLOAD_FAILED, VarStore.CreateVarStore().AddEnum(ELaunchMsgBoxType.eDownFail).AddDelegate(resume).AddDelegate(skip + resume));
    }

    private void Progress(int file, long bytes)
    {
        long total = bytes + m_lastTempBytes;
        CountSpeed(total);
        Tell(DownNodeManager.DOWNLOAD_PROGRESS, VarStore.CreateVarStore()
            .AddEnum(ELaunchMsgBoxType.eDownProgress).AddInt(m_totalFileNum).AddInt(file).AddInt64(m_totalBytes).AddInt64(total).AddInt64(m_lastSpeedBytes));
    }

    /// <summary>The speed is that of the last two seconds, and at first that of the last frame.</summary>
    private void CountSpeed(long total)
    {
        m_speedBytes += total - m_lastBytes;
        m_lastBytes = total;
        if (m_lastSpeedBytes == 0)
        {
            m_lastSpeedBytes = (long)(m_speedBytes / Time.UnscaledDelta);
        }
        double window = Time.Real - m_speedTime;
        if (window > SPEED_WINDOW)
        {
            m_lastSpeedBytes = (long)(m_speedBytes / window);
            (m_speedBytes, m_speedTime) = (0, Time.Real);
        }
    }

    private void Tell(int eventId, VarStore payload) => m_nodeManager.Tell(eventId, EDownState.downloading, payload);
}
