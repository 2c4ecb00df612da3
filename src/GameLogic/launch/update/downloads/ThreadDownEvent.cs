using WebExceptionStatus = System.Net.WebExceptionStatus;

namespace Velmora.BasicLib.Download;

/// <summary>A worker that fetches one file after the other.</summary>
public sealed class ThreadDownEvent(ThreadDownEventMediator mediator) : BaseThreadEvent
{
    private DownloadData? m_downloadData;
    private WebClientEx? m_client;

    public override void OnUpdate()
    {
        if (m_client is null)
        {
            m_downloadData = mediator.GetEvent();
            m_client = m_downloadData is null ? null : new WebClientEx(m_downloadData.url, m_downloadData.localtempfile, m_downloadData.source);
        }
        else if (m_client.isDone)
        {
            HandBack(m_client);
            m_client = null;
        }
        else
        {
            m_downloadData!.downBytes = Math.Max(m_downloadData.downBytes, m_client.received);
        }
    }

    public override void End() => m_client?.CancelAsync();

    private void HandBack(WebClientEx client)
    {
        DownloadData data = m_downloadData!;
        (data.errorCode, data.currmd5) = (client.status, client.md5);
        if (client.status == WebExceptionStatus.Success)
        {
            data.downBytes = client.received;
        }
        else
        {
            LogUtils.Warning("网络下载失败：url=", data.url, ",错误码=", client.status.ToString(), ",", client.error);
        }
        mediator.AddCompDownList(data);
    }
}
