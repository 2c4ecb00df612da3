using WebExceptionStatus = System.Net.WebExceptionStatus;

namespace Velmora.BasicLib.Download;

/// <summary>
/// Fetches a batch of files and tries again until each is there, or the player goes on without it. At every third
/// failure of a file the owner of the batch is asked, and meanwhile no further file begins.
/// </summary>
/// <param name="records">Keeps which files did not arrive.</param>
public class DownloadManager(LoadDownRecordFile records) : IUpdate
{
    private const int m_mDownFailNum = 3;
    private const double DOWN_SPEED_CHECK_TIME = 2;

    private readonly List<DownloadData> m_list = [];
    private readonly List<DownloadData> m_listErrorDownComp = [];
    private ThreadDownEventMediator? m_pool;
    private DownloadData[] m_all = [];
    private Owner m_owner;
    private int m_nCopFileNum;
    private long m_nCompBytes;
    private double m_tagTime;

    /// <summary>How long a file that has failed waits for its next attempt, in seconds.</summary>
    internal static double pauseAfterFailure { get; set; } = 1;

    /// <summary>Callbacks of a batch. The questions come with an action that resumes it.</summary>
    /// <param name="Comp">No file is left to fetch.</param>
    /// <param name="Reconnect">The server cannot be reached.</param>
    /// <param name="Failed">Files do not arrive, though the server can be reached.</param>
    /// <param name="Progress">How many files and bytes have come; at least every two seconds.</param>
    public readonly record struct Owner(Action Comp, Action<Action> Reconnect, Action<Action> Failed, Action<int, long>? Progress = null);

    /// <summary>Whether the last batch has ended without some of its files.</summary>
    public bool hasSkipped { get; private set; }

    /// <summary>Begins a batch with so many workers; one that goes on is dropped.</summary>
    public void Execute(IEnumerable<DownloadBaseData> files, int threadNum, Owner owner)
    {
        Stop();
        (m_owner, m_nCopFileNum, m_nCompBytes, m_tagTime, hasSkipped) = (owner, 0, 0, Time.Real, false);
        // Two workers must never write one file.
        m_all = [.. files.DistinctBy(static file => file.localfile).Select(static file => new DownloadData(file))];
        if (m_all.Length == 0)
        {
            owner.Comp();
            return;
        }
        m_pool = new ThreadDownEventMediator();
        Array.ForEach(m_all, m_pool.AddEvent);
        m_pool.Register(threadNum);
        UpdateManager.Ins.Add(this);
    }

    /// <summary>Cancels the batch without any further callback.</summary>
    public void Stop()
    {
        m_pool?.Remove();
        m_pool = null;
        m_listErrorDownComp.Clear();
        UpdateManager.Ins.Remove(this);
    }

    /// <summary>Goes on without the files about which the owner was asked, unless their next attempt succeeds.</summary>
    public void AddFilterFile() => m_listErrorDownComp.ForEach(static data => data.isSkipped = true);

    public virtual void Update()
    {
        ThreadDownEventMediator pool = m_pool!;
        m_list.Clear();
        pool.ClearCompDownList(m_list);
        foreach (DownloadData data in m_list)
        {
            OnCompEvent(data);
            if (m_pool != pool)
            {
                // The owner was asked and has dropped the batch.
                return;
            }
        }
        TellProgress();
        if (m_nCopFileNum == m_all.Length)
        {
            Stop();
            m_owner.Comp();
        }
    }

    private void OnCompEvent(DownloadData data)
    {
        if (data.errorCode == WebExceptionStatus.Success)
        {
            PutInPlace(data);
        }
        if (data.errorCode == WebExceptionStatus.Success)
        {
            m_nCopFileNum++;
        }
        else if (data.isSkipped)
        {
            LogUtils.Error("下载失败 = ", data.url, " 错误码 = ", data.errorCode.ToString());
            hasSkipped = true;
            m_nCopFileNum++;
        }
        else
        {
            data.nextAttempt = Time.Real + pauseAfterFailure;
            m_pool!.AddEvent(data);
            OnFailure(data);
        }
    }

    private void OnFailure(DownloadData data)
    {
        if (data.errorCode is WebExceptionStatus.ConnectFailure or WebExceptionStatus.ReceiveFailure or WebExceptionStatus.SendFailure)
        {
            data.failNum = 0;
            if (++data.disconnectNum % m_mDownFailNum == 0)
            {
                Ask(m_owner.Reconnect);
            }
            return;
        }
        data.disconnectNum = 0;
        if (++data.failNum % m_mDownFailNum == 0)
        {
            string message = data.errorCode switch
            {
                WebExceptionStatus.ProtocolError => $"下载错误,可能下载文件不存在或者连接资源服网络问题 错误码：{data.errorCode}",
                WebExceptionStatus.UnknownError => $"下载文件的MD5值不一致,下载后的MD5值为：{data.currmd5}",
                _ => data.errorCode.ToString(),
            };
            LogUtils.Error("下载失败 = ", data.url, " ", message);
            records.SetFailData(data.url, data.source.md5, message);
            m_listErrorDownComp.Add(data);
            Ask(m_owner.Failed);
        }
    }

    /// <summary>Asks the owner, one question at a time.</summary>
    private void Ask(Action<Action> question)
    {
        ThreadDownEventMediator pool = m_pool!;
        if (!pool.pause)
        {
            pool.pause = true;
            question(() =>
            {
                pool.pause = false;
                m_listErrorDownComp.Clear();
            });
        }
    }

    private void TellProgress()
    {
        long bytes = m_all.Sum(static data => data.downBytes);
        if (m_list.Count > 0 || bytes != m_nCompBytes || Time.Real - m_tagTime > DOWN_SPEED_CHECK_TIME)
        {
            (m_nCompBytes, m_tagTime) = (bytes, Time.Real);
            m_owner.Progress?.Invoke(m_nCopFileNum, bytes);
        }
    }

    private static void PutInPlace(DownloadData data)
    {
        try
        {
            SafeFile.Move(data.localtempfile, data.source.localfile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            data.errorCode = WebExceptionStatus.PipelineFailure;
            LogUtils.Error("下载完成，重命名报错：", data.url, " exception = ", failure.Message);
        }
    }
}
