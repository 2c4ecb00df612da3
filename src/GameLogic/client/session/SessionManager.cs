using System.Net;
using System.Net.Sockets;
using GameLogic.Client.Messages;
using GameLogic.Screens;
using Google.Protobuf;

namespace GameLogic.Client;

/// <summary>Holds the one session with the game server. Without one, messages are dropped and calls give null.</summary>
[TMonoSingleton("[Manager]/[Session]", dontDestroy = true)]
public class SessionManager : SinglerMono<SessionManager>
{
    private Task<OuterMessageDispatcher> m_dispatcher = null!;
    private Session? m_session;
    private bool m_close;

    /// <summary>Whether there is no session, or it has ended.</summary>
    public bool isDisposed => m_session is null or { isDisposed: true };

    /// <summary>Whether the game server still owes a reply.</summary>
    public bool isWaiting => m_session is { isWaiting: true };

    /// <summary>How many milliseconds the last reply took.</summary>
    public long pingValue => m_session?.pingValue ?? 0;

    /// <summary>Seconds that the game server has for each reply, in sessions that begin from now on.</summary>
    public float callLimit { get; set; } = 10f;

    /// <summary>Begins to find those who handle what the server sends unasked. Comes before the first session.</summary>
    public void Load() => m_dispatcher = Background.Run(static () => new OuterMessageDispatcher());

    /// <summary>Begins a session with the server that the configuration names. One that is still open is closed.</summary>
    public void Connect()
    {
        Disconnect();
        string address = Config.ServerIP;
        LogUtils.Log("Connect Ip => ", address);
        if (address.Length == 0)
        {
            address = "127.0.0.1:10086";
        }
        // The last one: the host itself may have colons.
        int colon = address.LastIndexOf(':');
        if (colon < 0 || !IPAddress.TryParse(address.AsSpan(0, colon), out IPAddress? host) || !ushort.TryParse(address.AsSpan(colon + 1), out ushort port) || port == 0)
        {
            LogUtils.Error("SessionManager::Connect this is not the number and port of a server: ", address);
            throw new SessionException((int)SocketError.HostUnreachable);
        }
        m_session = new Session(new IPEndPoint(host, port), m_dispatcher.Result, callLimit) { errorRecivedCallback = OnRecivedErrorHandler };
    }

    /// <summary>Closes the session at once, without a message to the player.</summary>
    public void Disconnect()
    {
        m_close = false;
        m_session?.Dispose();
    }

    /// <inheritdoc cref="Session.Send"/>
    public void Send(IMessage message)
    {
        if (!isDisposed)
        {
            m_session!.Send(message);
        }
    }

    /// <inheritdoc cref="Session.Call"/>
    public Task<IMessage?> Call(IMessage request) => isDisposed ? Task.FromResult<IMessage?>(null) : m_session!.Call(request);

    /// <summary>Closes the session at the end of this frame. If it breaks off before, the player gets no message.</summary>
    public void Close(int errorCode)
    {
        m_close = true;
        m_session?.errorRecivedCallback = null;
    }

    public void Reset() => Close(ErrorCode.ERR_Success);

    /// <summary>Tells the server that the player leaves, and closes the session.</summary>
    public void LogoutGame()
    {
        Send(new C2G_LogoutGame());
        Close(ErrorCode.ERR_Success);
    }

    public void OnRecivedErrorHandler(int errorCode)
    {
        API.CommonUI.ShowMsgBox(ErrorCode.TextOf(errorCode), (int)PopWindowType.OK, static _ => API.Scene.GoBackLogin());
        API.GameEvent.Send(GameEventId.DISCONNECT, null);
    }

    protected override void Update()
    {
        if (!isDisposed)
        {
            m_session!.Update();
        }
    }

    protected override void LateUpdate()
    {
        if (m_close)
        {
            Disconnect();
        }
    }

    protected override void OnApplicationQuit()
    {
        // Whoever closes the window leaves his fight as he would for the login: a level that he has cleared is passed.
        SceneManager.DestroyMap();
        API.NetEvent.TakeLeave();
        Disconnect();
    }
}
