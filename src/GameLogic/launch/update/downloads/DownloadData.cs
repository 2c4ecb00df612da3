using System.Net;

namespace Velmora.BasicLib.Download;

/// <summary>A file on its way, through as many attempts as it takes.</summary>
public sealed class DownloadData(DownloadBaseData source)
{
    private long m_downBytes;

    public DownloadBaseData source { get; } = source;

    public string url { get; } = $"{DownLoadConfig.AmsUrl}/{source.file}";

    /// <summary>Where the file grows until it is whole.</summary>
    public string localtempfile => source.localfile + ".temp";

    /// <summary>The most bytes that any attempt has brought. Written by the worker.</summary>
    public long downBytes
    {
        get => Interlocked.Read(ref m_downBytes);
        set => Interlocked.Exchange(ref m_downBytes, value);
    }

    /// <summary>How the last attempt ended.</summary>
    public WebExceptionStatus errorCode { get; set; }

    /// <summary>The digest of what the last attempt brought.</summary>
    public string currmd5 { get; set; } = "";

    /// <summary>How many attempts have failed with a connection that worked.</summary>
    public int failNum { get; set; }

    /// <summary>How many attempts have failed for want of a connection.</summary>
    public int disconnectNum { get; set; }

    /// <summary>When the next attempt may begin, in seconds of real time.</summary>
    public double nextAttempt { get; set; }

    /// <summary>Whether the player goes on without the file, should it fail once more.</summary>
    public bool isSkipped { get; set; }
}
