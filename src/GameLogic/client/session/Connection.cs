using System.Net;
using System.Net.Sockets;

namespace GameLogic.Client;

/// <summary>A TCP connection that sends and receives frames.</summary>
internal sealed class Connection
{
    private static readonly TimeSpan s_connectTimeout = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_closeTimeout = TimeSpan.FromSeconds(2);

    // Limits count a packet's bytes and a fixed cost, since even empty packets take work.
    private const int PACKET_COST = 1024;
    private const int MAX_FRAME_COST = 256 * 1024;
    private const int MAX_PERIOD_COST = 16 * 1024 * 1024;
    private const double PERIOD_SECONDS = 10;

    private readonly Socket m_socket;
    private readonly Task m_connected;

    /// <summary>Completes when everything queued so far has been sent.</summary>
    private Task m_sent;

    public Connection(IPEndPoint address)
    {
        m_socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        m_sent = m_connected = Connect(address);
    }

    /// <summary>Sends a frame as soon as the connection stands and the frames before it have left.</summary>
    public void Send(byte[] frame) => m_sent = SendAfter(m_sent, frame);

    /// <summary>
    /// The packets as they come, until the server hangs up. Each lies there only until the next one is asked for. A frame
    /// gets only so many, the others wait in the socket; a server that sends more than any game needs breaks the session off.
    /// </summary>
    public async IAsyncEnumerable<ArraySegment<byte>> Receive()
    {
        await m_connected;
        PacketBuffer buffer = new();
        int frameCost = 0;
        int periodCost = 0;
        double periodStart = Time.Real;
        while (await m_socket.ReceiveAsync(buffer.MakeRoom()) is > 0 and int size)
        {
            buffer.Add(size);
            while (buffer.TryTake(out ArraySegment<byte> packet))
            {
                yield return packet;
                int length = packet.Count;
                frameCost += PACKET_COST + length;
                periodCost += PACKET_COST + length;
                if (Time.Real - periodStart > PERIOD_SECONDS)
                {
                    periodStart = Time.Real;
                    periodCost = 0;
                }
                if (periodCost > MAX_PERIOD_COST)
                {
                    throw new SessionException(ErrorCode.ERR_SocketError);
                }
                if (frameCost > MAX_FRAME_COST)
                {
                    frameCost = 0;
                    // Continue in the next frame. The next read would complete at once while the socket has bytes.
                    await Task.Yield();
                }
            }
        }
    }

    /// <summary>Hangs up once everything has been sent.</summary>
    public void Close() => Background.Run(async () =>
    {
        using CancellationTokenSource timeout = new(s_closeTimeout);
        try
        {
            await m_sent.WaitAsync(timeout.Token);
            m_socket.Shutdown(SocketShutdown.Send);
            // Closing a socket with unread bytes resets the connection, and the server would lose what it has not read yet.
            byte[] unread = new byte[1024];
            while (await m_socket.ReceiveAsync(unread, timeout.Token) > 0)
            {
            }
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException)
        {
            // The server has gone already.
        }
        m_socket.Dispose();
        // Sends that were still under way fail now; that is expected.
        await m_sent.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    });

    private async Task Connect(IPEndPoint address)
    {
        using CancellationTokenSource timeout = new(s_connectTimeout);
        try
        {
            await m_socket.ConnectAsync(address, timeout.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            throw new SocketException((int)SocketError.TimedOut);
        }
    }

    // Frames leave without the main thread, which may be ending.
    private async Task SendAfter(Task before, byte[] frame)
    {
        await before.ConfigureAwait(false);
        for (int sent = 0; sent < frame.Length;)
        {
            sent += await m_socket.SendAsync(frame.AsMemory(sent)).ConfigureAwait(false);
        }
    }
}
