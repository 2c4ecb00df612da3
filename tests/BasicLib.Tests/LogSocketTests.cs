using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class LogSocketTests
{
    [Fact]
    public void A_receiver_settled_at_one_start_gets_the_records_of_the_next()
    {
        using UdpClient receiver = new(new IPEndPoint(IPAddress.Loopback, 0));
        receiver.Client.ReceiveTimeout = 10000;
        int port = ((IPEndPoint)receiver.Client.LocalEndPoint!).Port;
        using HeadlessHost host = new();
        LibraryLog log = new();
        LogSocket.Init();
        LogSocket.SetRemoteLogStatus(1);
        LogSocket.AddConncetInfo(new Dictionary<string, string> { ["*"] = $"127.0.0.1:{port}" });
        LogSocket.Send(3, "too early");
        LogSocket.Init();
        LogSocket.Send(3, "hello");
        Assert.Equal(["Info: RemoteLog Status : false", "Info: RemoteLog Status : true", $"Warning: RemoteLog Address : 127.0.0.1 : {port}"], log.Take());

        IPEndPoint? sender = null;
        byte[] record = receiver.Receive(ref sender);
        Assert.Equal([0, 0, 3, 19], Enumerable.Range(0, 4).Select(i => BinaryPrimitives.ReadInt32LittleEndian(record.AsSpan(i * 4))));
        Assert.Matches(@"^\d{4}/\d\d/\d\d-\d\d:\d\d:\d\d$", Encoding.UTF8.GetString(record, 16, 19));
        Assert.Equal("\u0005\0\0\0hello", Encoding.UTF8.GetString(record.AsSpan(35)));
        LogSocket.Close();
        LogSocket.Send(3, "too late");
        Assert.Empty(log.Take());
    }

    [Theory]
    [InlineData("*", "1.2.3.4:77", "1.2.3.4", 77)]
    [InlineData("*", "1.2.3.4", "", 0)]
    [InlineData("*", "1.2.3.4:x", "1.2.3.4", 0)]
    [InlineData("203.0.113.9", "1.2.3.4:77", "", 0)]
    public void The_receiver_is_chosen_by_this_machines_address(string client, string receiver, string address, int port)
    {
        using HeadlessHost host = new();
        LogSocket.AddConncetInfo(new Dictionary<string, string> { [client] = receiver });
        Assert.Equal((address, port), (Preferences.GetString("LogSocket_Address"), Preferences.GetInt("LogSocket_Port", -1)));
    }
}
