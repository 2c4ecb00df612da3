using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace Velmora.BasicLib.Utils;

/// <summary>Sends log records to a receiver elsewhere, one datagram each. A receiver that is chosen in one run gets them from the next start on.</summary>
public static class LogSocket
{
    private const string LOGSOCKET_EXECUTE = "LogSocket_Execute";
    private const string LOGSOCKET_ADDRESS = "LogSocket_Address";
    private const string LOGSOCKET_PORT = "LogSocket_Port";

    private static bool s_execute;
    private static string s_address = "";
    private static Socket? s_clientSocket;

    /// <summary>Whether the remote log is on in this run.</summary>
    public static bool s_isExecute => s_execute;

    public static void Init()
    {
        s_execute = Preferences.GetInt(LOGSOCKET_EXECUTE) == 1;
        LogUtils.Log("RemoteLog Status : ", s_execute ? "true" : "false");
        if (!s_execute)
        {
            return;
        }
        s_address = Preferences.GetString(LOGSOCKET_ADDRESS);
        int port = Preferences.GetInt(LOGSOCKET_PORT);
        LogUtils.Warning("RemoteLog Address : ", s_address, " : ", port.ToString());
        if (port != 0 && s_address.Length > 0)
        {
            Connect(s_address, port);
        }
    }

    /// <summary>Switches the remote log on (1) or off for the next start.</summary>
    public static void SetRemoteLogStatus(int status) => Preferences.SetInt(LOGSOCKET_EXECUTE, status);

    public static void SetAddressPort(string address, int port)
    {
        Preferences.SetString(LOGSOCKET_ADDRESS, address);
        Preferences.SetInt(LOGSOCKET_PORT, port);
    }

    /// <summary>Chooses the receiver, "address:port", that the map names for this machine's address, else the one for "*".</summary>
    public static void AddConncetInfo(IReadOnlyDictionary<string, string> map)
    {
        string own = GetCurrentIPV4()?.ToString() ?? "";
        if (!(own.Length > 0 && TryRead(own, out string address, out int port)))
        {
            TryRead("*", out address, out port);
        }
        SetAddressPort(address, port);

        bool TryRead(string client, out string address, out int port)
        {
            (address, port) = ("", 0);
            if (map.GetValueOrDefault(client)?.Split(':', StringSplitOptions.RemoveEmptyEntries) is not [string host, string number])
            {
                return false;
            }
            address = host;
            _ = int.TryParse(number, CultureInfo.InvariantCulture, out port);
            return true;
        }
    }

    public static void ClearPrefs()
    {
        if (s_execute)
        {
            SetAddressPort("", 0);
            SetRemoteLogStatus(0);
        }
    }

    /// <summary>This machine's address in its network, or null.</summary>
    public static IPAddress? GetCurrentIPV4() => IPAddress.TryParse(Device.Address, out IPAddress? address) ? address : null;

    /// <summary>Fixes the receiver by its numeric address; nothing is sent yet.</summary>
    public static void Connect(string address, int port)
    {
        if (!s_execute)
        {
            return;
        }
        IPAddress receiver = IPAddress.Parse(address);
        try
        {
            s_clientSocket = new Socket(receiver.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            s_clientSocket.Connect(receiver, port);
        }
        catch (SocketException failure)
        {
            LogUtils.Warning("RemoteLog Connect SocketException : ", failure.ToString());
        }
    }

    /// <summary>Sends one record; a warning (2) takes its stack along. A record that cannot be sent is dropped.</summary>
    public static void Send(int type, string value)
    {
        if (!s_execute || s_clientSocket is not { Connected: true })
        {
            return;
        }
        try
        {
            s_clientSocket.Send(new NetData()
                .AddInt(Define.IsEditor ? 1 : 0)
                .AddInt((int)Define.GetPlatform)
                .AddInt(type)
                .AddString(DateTime.Now.ToString("yyyy/MM/dd-HH:mm:ss", CultureInfo.InvariantCulture))
                .AddString(type == 2 ? $"{value}\n{Environment.StackTrace}" : value)
                .ToBytes());
        }
        catch (Exception failure)
        {
            LogUtils.TraceFile(0, "ServerIP cannot find");
            LogUtils.TraceFile(0, $"Send catch:{failure.StackTrace}{failure}");
        }
    }

    /// <summary>Does nothing; scripts may call it.</summary>
    public static void Trace()
    {
    }

    public static void Close()
    {
        if (s_execute && s_clientSocket is not null)
        {
            s_clientSocket.Shutdown(SocketShutdown.Both);
            s_clientSocket.Close();
        }
    }
}
