using System.Net.Sockets;

namespace GameLogic.Client;

/// <summary>
/// The errors that a session ends with or the game server answers. Errors of the network itself are the numbers of
/// <see cref="SocketError"/>.
/// </summary>
public static class ErrorCode
{
    public const int ERR_Success = 0;

    public const int ERR_MyErrorCode = 100000;
    public const int ERR_NotFoundActor = 100002;
    public const int ERR_ActorNoMailBoxComponent = 100003;
    public const int ERR_ActorRemove = 100004;

    /// <summary>The two sides speak different versions of the protocol, or scramble with different keys.</summary>
    public const int ERR_PacketParserError = 100005;

    /// <summary>The login at the gate came with a key that does not hold.</summary>
    public const int ERR_ConnectGateKeyError = 100006;

    public const int ERR_RpcFail = 102001;
    public const int ERR_ReloadFail = 102003;
    public const int ERR_ActorLocationNotFound = 102004;

    /// <summary>The server has closed the connection.</summary>
    public const int ERR_PeerDisconnect = 102008;

    /// <summary>The server sent invalid data, or too much of it.</summary>
    public const int ERR_SocketError = 102010;

    /// <summary>Errors up to here fail the call that they answer; those above are for the caller to look at.</summary>
    public const int ERR_Exception = 200000;

    public const int ERR_AccountOrPasswordError = 200102;

    public const int ERR_TooExpensive = 200000132;
    public const int ERR_BagFull = 200000133;

    /// <summary>What it is about is no longer there.</summary>
    public const int ERR_Gone = 200000134;

    public const int ERR_NothingToSell = 200000135;
    public const int ERR_CannotBeSold = 200000136;
    public const int ERR_BadName = 200000137;
    public const int ERR_PlayedElsewhere = 200000138;

    // Why the server of this machine cannot use the file of its heroes.

    public const int ERR_FileInUse = 200000139;
    public const int ERR_FileNotWritable = 200000140;
    public const int ERR_FileIsNewer = 200000141;

    /// <summary>The player's text, whose key is "ErrorCode" and the number. Errors of the network that have none get that of <see cref="ERR_SocketError"/>.</summary>
    public static string TextOf(int error)
    {
        string key = $"ErrorCode{error}", text = API.Text.GetSysString(key);
        return text == key && Enum.IsDefined((SocketError)error) ? TextOf(ERR_SocketError) : text;
    }
}
