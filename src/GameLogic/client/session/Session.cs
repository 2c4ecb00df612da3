using System.Net;
using System.Net.Sockets;
using Google.Protobuf;

namespace GameLogic.Client;

/// <summary>
/// Messages to and from the game server over one connection, from its beginning to its end. All of it happens on the main
/// thread, and whoever awaits a reply goes on inside its arrival.
/// </summary>
public sealed class Session
{
    private const float LONGEST_FRAME = 1f;

    private static int s_rpcId;

    private readonly Connection m_connection;
    private readonly OuterMessageDispatcher m_dispatcher;
    private readonly float m_callLimit;
    private readonly Dictionary<int, PendingCall> m_calls = [];

    /// <summary>Seconds that the game has run since the session began.</summary>
    private double m_clock;

    /// <param name="dispatcher">Takes what the server sends unasked.</param>
    /// <param name="callLimit">Seconds that the server has for each reply.</param>
    public Session(IPEndPoint address, OuterMessageDispatcher dispatcher, float callLimit)
    {
        m_callLimit = callLimit;
        m_connection = new Connection(address);
        m_dispatcher = dispatcher;
        Run();
    }

    /// <summary>Called with the error that ended the session, after all calls have failed with it.</summary>
    public Action<int>? errorRecivedCallback { get; set; }

    /// <summary>Whether the session has ended.</summary>
    public bool isDisposed { get; private set; }

    /// <summary>Whether the server still owes a reply.</summary>
    public bool isWaiting => m_calls.Count > 0;

    /// <summary>How many milliseconds the last reply took.</summary>
    public long pingValue { get; private set; }

    /// <summary>Sends a message without waiting for a reply. It is queued until the connection stands.</summary>
    public void Send(IMessage message)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        m_connection.Send(Packet.Wrap(message));
    }

    /// <summary>
    /// Sends a request and gives the reply; null when the session was closed first. Fails with a <see cref="SessionException"/>
    /// when the session broke off or the reply has an error that is not for the caller. A reply that does not come in time
    /// breaks the session off.
    /// </summary>
    public Task<IMessage?> Call(IMessage request)
    {
        int rpcId = ++s_rpcId;
        MessageType.Of(request).SetRpcId(request, rpcId);
        Send(request);
        TaskCompletionSource<IMessage?> reply = new();
        m_calls.Add(rpcId, new PendingCall(reply, Time.Real, m_clock + m_callLimit));
        return reply.Task;
    }

    /// <summary>Breaks the session off when the server owes a reply for too long. Comes once a frame.</summary>
    public void Update()
    {
        // While the machine slept or a scene was being built, nobody could take the replies.
        m_clock += Math.Min(Time.UnscaledDelta, LONGEST_FRAME);
        foreach (PendingCall call in m_calls.Values)
        {
            if (m_clock > call.endsAt)
            {
                End((int)SocketError.TimedOut);
                return;
            }
        }
    }

    /// <summary>Closes the session. That is no error: pending calls return null, and the callback is not called.</summary>
    public void Dispose()
    {
        errorRecivedCallback = null;
        End(ErrorCode.ERR_Success);
    }

    private async void Run()
    {
        int error = ErrorCode.ERR_PeerDisconnect;
        // A server on this machine may refuse at once. Report that in a later frame, when the caller has begun to wait for a reply.
        await Task.Yield();
        try
        {
            await foreach (ArraySegment<byte> packet in m_connection.Receive())
            {
                if (isDisposed)
                {
                    return;
                }
                Receive(Packet.Open(packet), packet[Packet.HEADER_SIZE..]);
            }
        }
        catch (SessionException failure)
        {
            error = failure.error;
        }
        catch (SocketException failure)
        {
            error = (int)failure.SocketErrorCode;
        }
        catch (ObjectDisposedException)
        {
            // The session was closed meanwhile.
        }
        End(error);
    }

    private void Receive(ushort opcode, ReadOnlySpan<byte> body)
    {
        try
        {
            MessageType type = MessageType.Find(opcode) ?? throw new InvalidDataException("There is no such message.");
            IMessage message = type.Parse(body);
            if (type.isReply)
            {
                Answer(type, message);
            }
            else
            {
                m_dispatcher.Dispatch(this, message);
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("Session::Receive opcode = ", opcode.ToString(), " ", failure.ToString());
        }
    }

    private void Answer(MessageType type, IMessage message)
    {
        int rpcId = type.GetRpcId(message);
        if (!m_calls.Remove(rpcId, out PendingCall call))
        {
            // Log the type only: the fields may hold secrets.
            LogUtils.Error("not found rpc, response message: ", message.Descriptor.Name, " ", rpcId.ToString());
            return;
        }
        pingValue = (long)((Time.Real - call.sentAt) * 1000);
        int error = type.GetError(message);
        if (error is 0 or > ErrorCode.ERR_Exception)
        {
            call.reply.SetResult(message);
        }
        else
        {
            call.reply.SetException(new SessionException(error));
        }
    }

    private void End(int error)
    {
        if (isDisposed)
        {
            return;
        }
        isDisposed = true;
        m_connection.Close();
        foreach (PendingCall call in m_calls.Values)
        {
            if (error == ErrorCode.ERR_Success)
            {
                call.reply.SetResult(null);
            }
            else
            {
                call.reply.SetException(new SessionException(error));
            }
        }
        m_calls.Clear();
        // A failed call may have closed the session already; then the error is not reported again.
        errorRecivedCallback?.Invoke(error);
    }

    private readonly record struct PendingCall(TaskCompletionSource<IMessage?> reply, double sentAt, double endsAt);
}
