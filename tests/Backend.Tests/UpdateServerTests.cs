using System.Net;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class UpdateServerTests : IDisposable
{
    private const string NotFound = "HTTP/1.1 404 \r\nContent-Length: 0\r\nConnection: close\r\n\r\n";

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly UpdateServer _server;

    public UpdateServerTests()
    {
        Write("update/version/pack", "all");
        Write("update/keys", "secret");
        Write("secret", "secret");
        _server = new UpdateServer(Path.Combine(_folder, "update"));
    }

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("GET /res/version/pack HTTP/1.1|\r\nHost: here\r|\n\r\n", "HTTP/1.1 200 \r\nContent-Length: 3\r\nConnection: close\r\n\r\nall")]
    [InlineData("GET /res/version/p%61ck?again HTTP/1.1\r\n\r\n", "HTTP/1.1 200 \r\nContent-Length: 3\r\nConnection: close\r\n\r\nall")]
    [InlineData("GET /res/version/../keys HTTP/1.1\r\n\r\n", NotFound)]
    [InlineData("GET /res/version/../../secret HTTP/1.1\r\n\r\n", NotFound)]
    [InlineData("GET /res/version/%2E%2E%2F..%2Fsecret HTTP/1.1\r\n\r\n", NotFound)]
    [InlineData("GET /res/version HTTP/1.1\r\n\r\n", NotFound)]
    [InlineData("GET / HTTP/1.1\r\n\r\n", NotFound)]
    [InlineData("Hello!\r\n\r\n", "")]
    public void Only_published_files_are_given_away_however_somebody_asks(string request, string answer)
    {
        using Socket connection = Connect();
        foreach (string piece in request.Split('|'))
        {
            connection.Send(Encoding.ASCII.GetBytes(piece));
            Thread.Sleep(20);
        }
        Assert.Equal(answer, Hear(connection));
    }

    [Fact]
    public void Who_says_nothing_or_never_ends_holds_nobody_up()
    {
        using Socket silent = Connect(), endless = Connect();
        endless.Send(new byte[8192]);
        Assert.Equal("", Hear(endless));
        Only_published_files_are_given_away_however_somebody_asks("GET / HTTP/1.1\r\n\r\n", NotFound);
        _server.Dispose();
        Assert.Equal("", Hear(silent));
        Assert.Throws<SocketException>(Connect);
    }

    private void Write(string path, string text)
    {
        string file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private Socket Connect()
    {
        Socket connection = new(SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = 10_000 };
        connection.Connect(IPEndPoint.Parse(_server.Address["http://".Length..]));
        return connection;
    }

    /// <summary>All that comes until the server hangs up.</summary>
    private static string Hear(Socket connection)
    {
        using NetworkStream stream = new(connection);
        return new StreamReader(stream, Encoding.ASCII).ReadToEnd();
    }
}
