using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// Something fetched from a server or from this machine's disk. Wait for it like for any operation; its results are
/// there from then on, until it is disposed.
/// </summary>
public sealed class WebRequest : AsyncOperation, IDisposable
{
    /// <summary>How many bytes an answer may have. What is larger is no document, and belongs on the disk.</summary>
    public const int LargestAnswer = 1 << 24;

    private const string FilePrefix = "file://";

    private readonly CancellationTokenSource _stop = new();

    private WebRequest()
    {
    }

    /// <summary>The client behind all requests, for transfers that need more than this class offers. It has no timeout of its own.</summary>
    public static HttpClient Client { get; } = new(new SocketsHttpHandler { Proxy = new OutwardProxy() }) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>How long a server may say nothing before the request fails.</summary>
    internal static TimeSpan LongestSilence { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>How long a whole document may take.</summary>
    public static TimeSpan LongestTransfer { get; internal set; } = TimeSpan.FromSeconds(30);

    /// <summary>The server's answer as a number, such as 200 or 404; 0 when there was none.</summary>
    public int Status { get; private set; }

    /// <summary>Whether the connection failed or broke off before the whole answer had come.</summary>
    public bool IsNetworkError => IsDone && Error.Length > 0 && !IsHttpError;

    /// <summary>Whether the server answered with a refusal.</summary>
    public bool IsHttpError => Status >= 400;

    /// <summary>What went wrong; empty when nothing did.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    /// <summary>The body as text, read as UTF-8.</summary>
    public string Text => Encoding.UTF8.GetString(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Bytes.AsSpan(3) : Bytes);

    /// <summary>Fetches an http address, a path after "File://" in any letter case, or a bare absolute path.</summary>
    public static WebRequest Get(string address)
    {
        string path = address.StartsWith(FilePrefix, StringComparison.OrdinalIgnoreCase) ? address[FilePrefix.Length..] : address;
        WebRequest request = new();
        request.Run(Path.IsPathFullyQualified(path) ? () => ReadFile(path) : () => request.Ask(new HttpRequestMessage(HttpMethod.Get, address)));
        return request;
    }

    public static WebRequest PostJson(string address, string json)
    {
        ByteArrayContent body = new(Encoding.UTF8.GetBytes(json));
        body.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        WebRequest request = new();
        request.Run(() => request.Ask(new HttpRequestMessage(HttpMethod.Post, address) { Content = body }));
        return request;
    }

    /// <summary>Cancels a running request and frees the body.</summary>
    public void Dispose()
    {
        _stop.Cancel();
        Bytes = [];
    }

    private async void Run(Func<Task<Answer>> fetch)
    {
        Answer answer = default;
        await Background.Run(async () =>
        {
            try
            {
                answer = await fetch();
            }
            catch (Exception failure)
            {
                answer = new Answer(0, [], failure.Message);
            }
        });
        (Status, Error) = (answer.Status, answer.Error);
        Bytes = _stop.IsCancellationRequested ? [] : answer.Body;
        Progress = 1f;
        IsDone = true;
    }

    private static async Task<Answer> ReadFile(string path) => new(200, await File.ReadAllBytesAsync(path), "");

    private async Task<Answer> Ask(HttpRequestMessage message)
    {
        using CancellationTokenSource end = new(LongestTransfer);
        using CancellationTokenSource patience = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token, end.Token);
        try
        {
            patience.CancelAfter(LongestSilence);
            using HttpResponseMessage response = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            long expected = response.Content.Headers.ContentLength ?? 0;
            using Stream stream = await response.Content.ReadAsStreamAsync(patience.Token);
            MemoryStream body = new();
            byte[] part = new byte[65536];
            for (int size; (size = await stream.ReadAsync(part, patience.Token)) > 0;)
            {
                patience.CancelAfter(LongestSilence);
                body.Write(part, 0, size);
                if (body.Length > LargestAnswer)
                {
                    throw new InvalidDataException($"The answer is larger than {LargestAnswer} bytes.");
                }
                Progress = expected > 0 ? Math.Min((float)body.Length / expected, 1f) : 0f;
            }
            int status = (int)response.StatusCode;
            return new Answer(status, body.ToArray(), status >= 400 ? $"{status} {response.ReasonPhrase}" : "");
        }
        catch (OperationCanceledException)
        {
            return new Answer(0, [], _stop.IsCancellationRequested ? "The request was stopped."
                : end.IsCancellationRequested ? $"The answer was not there after {LongestTransfer.TotalSeconds} s."
                : $"The server said nothing for {LongestSilence.TotalSeconds} s.");
        }
    }

    /// <summary>The user's own proxy, but not for servers on this machine: the proxy would look for them on its own machine.</summary>
    private sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    private readonly record struct Answer(int Status, byte[] Body, string Error);
}
