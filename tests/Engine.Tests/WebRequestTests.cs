using System.Net;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Velmora.Engine.Tests;

public class WebRequestTests
{
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", 200, "hello", "")]
    [InlineData("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n\uFEFFhello", 200, "hello", "")]
    [InlineData("HTTP/1.1 204 No Content\r\n\r\n", 204, "", "")]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", 404, "gone", "404 Not Found")]
    public void An_answer_of_the_server_comes_with_the_next_frame(string answer, int status, string text, string error)
    {
        using HeadlessHost host = new();
        using Server server = new(answer);
        using WebRequest request = WebRequest.Get(server.Address + "a b?c=d#e");
        Assert.False(request.IsDone);
        host.Step();
        Assert.True(request.IsDone);
        Assert.Equal((status, text, error, 1f), (request.Status, request.Text, request.Error, request.Progress));
        Assert.Equal((status == 404, false), (request.IsHttpError, request.IsNetworkError));
        Assert.StartsWith("GET /a%20b?c=d HTTP/1.1", server.Heard);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\ncut off", false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\nstalled", true)]
    [InlineData("", true)]
    [InlineData("", false)]
    [InlineData("nonsense", false)]
    public void A_failing_server_is_a_network_error(string answer, bool staysConnected)
    {
        using HeadlessHost host = new();
        WebRequest.LongestSilence = TimeSpan.FromSeconds(0.2);
        using Server server = new(answer, staysConnected);
        using WebRequest request = WebRequest.Get(server.Address);
        host.Step();
        Assert.True(request.IsNetworkError);
        Assert.Equal((0, false, ""), (request.Status, request.IsHttpError, request.Text));
        Assert.NotEmpty(request.Error);
    }

    [Fact]
    public void A_document_without_end_is_not_awaited()
    {
        using HeadlessHost host = new();
        using Server server = new("HTTP/1.1 200 OK\r\n\r\n" + new string('x', WebRequest.LargestAnswer + 1), staysConnected: true);
        using WebRequest large = WebRequest.Get(server.Address);
        host.Step();
        Assert.Equal((true, "", $"The answer is larger than {WebRequest.LargestAnswer} bytes."), (large.IsNetworkError, large.Text, large.Error));

        WebRequest.LongestTransfer = TimeSpan.FromSeconds(0.5);
        using Server slow = new("HTTP/1.1 200 OK\r\n\r\n", drips: true);
        using WebRequest late = WebRequest.Get(slow.Address);
        host.Step();
        Assert.Equal((true, "The answer was not there after 0.5 s."), (late.IsNetworkError, late.Error));
    }

    [Fact]
    public void Json_is_posted_as_it_is()
    {
        using HeadlessHost host = new();
        using Server server = new("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok");
        using WebRequest request = WebRequest.PostJson(server.Address, "{\"名\":1}");
        host.Step();
        Assert.Equal("ok", request.Text);
        Assert.StartsWith("POST / HTTP/1.1", server.Heard);
        Assert.Contains("\r\nContent-Type: application/json\r\n", server.Heard);
        Assert.EndsWith("\r\n\r\n{\"名\":1}", server.Heard);
    }

    [Theory]
    [InlineData("")]
    [InlineData("File://")]
    [InlineData("file://")]
    public void Local_files_are_fetched_by_their_plain_path(string prefix)
    {
        using HeadlessHost host = new();
        string path = Path.Combine(Directory.CreateDirectory(Folders.Persistent).FullName, "100% #1 file.txt");
        File.WriteAllText(path, "here");
        using WebRequest found = WebRequest.Get(prefix + path), missing = WebRequest.Get(prefix + path + "2");
        host.Step();
        Assert.Equal(("here", "", 200), (found.Text, found.Error, found.Status));
        Assert.True(missing.IsNetworkError);
    }

    [Fact]
    public void A_request_can_be_dropped_at_any_moment()
    {
        using HeadlessHost host = new();
        using Server server = new("", staysConnected: true);
        WebRequest request = WebRequest.Get(server.Address);
        request.Dispose();
        host.Step();
        request.Dispose();
        Assert.True(request.IsDone);
    }

    /// <summary>Answers one request with the given text, letter for letter.</summary>
    private sealed class Server : IDisposable
    {
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly ManualResetEventSlim _over = new();
        private readonly Task _work;

        /// <param name="drips">Whether one byte after the other follows, for some seconds.</param>
        public Server(string answer, bool staysConnected = false, bool drips = false)
        {
            _listener.Start();
            _work = Task.Run(() =>
            {
                using Socket client = _listener.AcceptSocket();
                byte[] part = new byte[4096];
                do
                {
                    Heard += Encoding.UTF8.GetString(part, 0, client.Receive(part));
                }
                while (client.Available > 0 || (Heard.StartsWith("POST", StringComparison.Ordinal) && !Heard.EndsWith('}')));
                client.Send(Encoding.UTF8.GetBytes(answer));
                for (int i = 0; drips && i < 100 && !_over.Wait(50); i++)
                {
                    client.Send("x"u8);
                }
                if (staysConnected)
                {
                    _over.Wait();
                }
            });
        }

        public string Address => $"http://{_listener.LocalEndpoint}/";

        public string Heard { get; private set; } = "";

        public void Dispose()
        {
            _over.Set();
            _listener.Stop();
            ((IAsyncResult)_work).AsyncWaitHandle.WaitOne(1000);
        }
    }
}
