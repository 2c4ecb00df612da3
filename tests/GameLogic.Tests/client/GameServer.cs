using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>The other end of a session: a real socket on this machine, by which a test says and hears what it wants.</summary>
internal sealed class GameServer : IDisposable
{
    private const int KEY = 23117;

    private readonly HeadlessHost _host;
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _client;

    /// <summary>Opens a server and tells the game where it is.</summary>
    public GameServer(HeadlessHost host)
    {
        _host = host;
        _listener.Start();
        Name($"{_listener.LocalEndpoint}");
    }

    public static void Name(string address) => Config.SetUpdateGuideInfo($"<Resources><Resource ID='ServerIP' Value='{address}'/></Resources>");

    /// <summary>A whole frame, with any marker and message.</summary>
    public static byte[] Frame(int marker, int opcode, params byte[] body)
    {
        byte[] frame = new byte[6 + body.Length];
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)(4 + body.Length));
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(2), (ushort)marker);
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(4), (ushort)opcode);
        body.CopyTo(frame, 6);
        for (int i = 2; i < frame.Length; i++)
        {
            frame[i] ^= i == 2 ? unchecked((byte)KEY) : frame[i - 1];
        }
        return frame;
    }

    public static byte[] Frame(IMessage message) => Frame(100, MessageType.Of(message).opcode, message.ToByteArray());

    /// <summary>Lets the game's next session in.</summary>
    public void Accept()
    {
        Until(_listener.Pending);
        _client?.Dispose();
        _client = _listener.AcceptSocket();
    }

    public void Send(params byte[] bytes) => _client!.Send(bytes);

    /// <summary>Answers the request with the same id.</summary>
    public void Answer(IMessage request, IMessage reply)
    {
        MessageType.Of(reply).SetRpcId(reply, MessageType.Of(request).GetRpcId(request));
        Send(Frame(reply));
    }

    /// <summary>The next message that the game sends.</summary>
    public T Read<T>() where T : IMessage => Assert.IsType<T>(Read());

    /// <inheritdoc cref="Read{T}"/>
    public IMessage Read()
    {
        byte[] packet = Take(BinaryPrimitives.ReadUInt16LittleEndian(Take(2)));
        for (int i = packet.Length - 1; i >= 0; i--)
        {
            packet[i] ^= i == 0 ? unchecked((byte)KEY) : packet[i - 1];
        }
        Assert.Equal(100, BinaryPrimitives.ReadUInt16LittleEndian(packet));
        return MessageType.Find(BinaryPrimitives.ReadUInt16LittleEndian(packet.AsSpan(2)))!.Parse(packet.AsSpan(4));
    }

    /// <summary>The next request of this kind; those before it get no answer.</summary>
    public T ReadUpTo<T>() where T : IMessage
    {
        while (true)
        {
            if (Read() is T request)
            {
                return request;
            }
        }
    }

    /// <summary>Waits until the game has closed its session, having said no more.</summary>
    public void ExpectEnd()
    {
        Until(() => _client!.Poll(0, SelectMode.SelectRead));
        Assert.Equal(0, _client!.Available);
    }

    /// <summary>Closes the session from this end. What the game still says is not refused, else it could miss the end.</summary>
    public void HangUp() => _client!.Shutdown(SocketShutdown.Send);

    public void Dispose()
    {
        _client?.Dispose();
        _listener.Dispose();
    }

    private byte[] Take(int size)
    {
        Until(() => _client!.Available >= size);
        byte[] bytes = new byte[size];
        _client!.Receive(bytes);
        return bytes;
    }

    private void Until(Func<bool> condition) => Assert.True(_host.RunUntil(condition), "The game does not do what the test waits for.");
}
