using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>Takes connections from this machine and serves each of them beside the others.</summary>
internal sealed class LocalListener
{
    private readonly Func<NetworkStream, Task> _serve;
    private readonly TcpListener _listener;
    private readonly ConcurrentDictionary<NetworkStream, bool> _guests = [];
    private volatile bool _isClosed;

    /// <param name="port">0 takes one that is free.</param>
    /// <param name="serve">Speaks with one guest. When it has ended, the connection does.</param>
    public LocalListener(int port, Func<NetworkStream, Task> serve)
    {
        _serve = serve;
        _listener = new TcpListener(IPAddress.Loopback, port);
        _listener.Start();
        // Begun elsewhere, since what is awaited on the main thread goes on there, and that may be waiting for an answer.
        Background.Run(() => { _ = Accept(); }).Wait();
    }

    /// <summary>Address and port.</summary>
    public string Address => _listener.LocalEndpoint.ToString()!;

    /// <summary>Takes nobody any more, and waits until all have gone. Who stays longer than that is cut off.</summary>
    public void Close(TimeSpan patience)
    {
        _isClosed = true;
        _listener.Stop();
        if (!SpinWait.SpinUntil(() => _guests.IsEmpty, patience))
        {
            foreach (NetworkStream guest in _guests.Keys)
            {
                guest.Dispose();
            }
            SpinWait.SpinUntil(() => _guests.IsEmpty, TimeSpan.FromSeconds(2));
        }
    }

    private async Task Accept()
    {
        while (!_isClosed)
        {
            try
            {
                Socket socket = await _listener.AcceptSocketAsync();
                // Small packets leave at once.
                socket.NoDelay = true;
                _ = Serve(new NetworkStream(socket, ownsSocket: true));
            }
            catch (Exception failure) when (failure is SocketException || _isClosed)
            {
                // Somebody has given up before he was taken, or the system has no room for him: others still come.
                await Task.Delay(100);
            }
        }
    }

    private async Task Serve(NetworkStream guest)
    {
        _guests[guest] = true;
        try
        {
            await _serve(guest);
        }
        catch (Exception failure) when (failure is IOException or OperationCanceledException or ObjectDisposedException)
        {
            // He has gone, or had to.
        }
        catch (Exception failure)
        {
            Log.Error(failure, "A connection to the program's own server ends");
        }
        await guest.DisposeAsync();
        _guests.TryRemove(guest, out _);
    }
}
