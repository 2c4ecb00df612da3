using System.Net.Sockets;
using WebExceptionStatus = System.Net.WebExceptionStatus;

namespace Velmora.BasicLib.Download;

/// <summary>Downloads one file to the disk in the background. The caller polls its progress.</summary>
public sealed class WebClientEx
{
    /// <summary>How many bytes must come in each <see cref="longestStall"/>.</summary>
    private const int SLOWEST = 1024;

    private readonly DownloadBaseData m_source;
    private readonly CancellationTokenSource m_patience = new();
    private readonly System.Threading.Tasks.Task m_transfer;
    private long m_received;

    public WebClientEx(string url, string path, DownloadBaseData source)
    {
        m_source = source;
        m_transfer = Background.Run(async () =>
        {
            try
            {
                status = await Transfer(url, path);
            }
            catch (Exception failure)
            {
                (status, error) = (StatusOf(failure), failure.Message);
            }
        });
    }

    /// <summary>How long a server may take to begin its answer.</summary>
    internal static TimeSpan timeout { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>How long a transfer may stand still.</summary>
    internal static TimeSpan longestStall { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>Whether the transfer has ended, well or not. Until then only <see cref="received"/> means anything.</summary>
    public bool isDone => m_transfer.IsCompleted;

    public long received => Interlocked.Read(ref m_received);

    public WebExceptionStatus status { get; private set; }

    /// <summary>What went wrong, in words.</summary>
    public string error { get; private set; } = "";

    /// <summary>The digest of what has come.</summary>
    public string md5 { get; private set; } = "";

    public void CancelAsync() => m_patience.Cancel();

    private async Task<WebExceptionStatus> Transfer(string url, string path)
    {
        m_patience.CancelAfter(timeout);
        using HttpResponseMessage response = await Engine.WebRequest.Client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, m_patience.Token);
        response.EnsureSuccessStatusCode();
        long? length = response.Content.Headers.ContentLength;
        if (length is null || (m_source.bytes > 0 ? length != m_source.bytes : length > Engine.WebRequest.LargestAnswer))
        {
            error = $"the server announces {length?.ToString() ?? "no number of"} bytes";
            return WebExceptionStatus.PipelineFailure;
        }
        await Receive(response, path);
        bool isRight = m_source.Fits(path, out string digest);
        md5 = digest;
        return isRight ? WebExceptionStatus.Success : WebExceptionStatus.UnknownError;
    }

    private async System.Threading.Tasks.Task Receive(HttpResponseMessage response, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using FileStream file = new(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        using CancellationTokenSource end = CancellationTokenSource.CreateLinkedTokenSource(m_patience.Token);
        if (m_source.bytes == 0)
        {
            // Only documents come without a size.
            end.CancelAfter(Engine.WebRequest.LongestTransfer);
        }
        using Stream body = await response.Content.ReadAsStreamAsync(end.Token);
        byte[] part = new byte[1 << 17];
        int newest = 0;
        m_patience.CancelAfter(longestStall);
        for (int size; (size = await body.ReadAsync(part, end.Token)) > 0;)
        {
            file.Write(part, 0, size);
            Interlocked.Add(ref m_received, size);
            newest += size;
            if (newest >= SLOWEST)
            {
                newest = 0;
                m_patience.CancelAfter(longestStall);
            }
        }
    }

    private static WebExceptionStatus StatusOf(Exception failure) => failure switch
    {
        OperationCanceledException => WebExceptionStatus.Timeout,
        HttpRequestException { StatusCode: not null } => WebExceptionStatus.ProtocolError,
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => WebExceptionStatus.NameResolutionFailure,
        HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => WebExceptionStatus.TrustFailure,
        HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => WebExceptionStatus.ConnectFailure,
        HttpRequestException or HttpIOException or IOException { InnerException: SocketException } => WebExceptionStatus.ReceiveFailure,
        // The disk does not take the file.
        _ => WebExceptionStatus.RequestCanceled,
    };
}
