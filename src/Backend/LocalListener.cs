using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>Accepts connections from this machine and serves each of them beside the others.</summary>
internal sealed class LocalListener
{
    private readonly Func<NetworkStream, Task> _serve;
    private readonly TcpListener _listener;
    private readonly ConcurrentDictionary<NetworkStream, bool> _connections = [];
    private volatile bool _isClosed;

    /// <param name="port">0 takes one that is free.</param>
    /// <param name="serve">Serves one connection, which is closed when the task ends.</param>
    public LocalListener(int port, Func<NetworkStream, Task> serve)
    {
        _serve = serve;
        _listener = new TcpListener(IPAddress.Loopback, port);
        _listener.Start();
        // On another thread: begun on the main thread, it would continue there, and that may be waiting for an answer.
        Background.Run(() => { _ = Accept(); }).Wait();
    }

    /// <summary>Address and port.</summary>
    public string Address => _listener.LocalEndpoint.ToString()!;

    /// <summary>Accepts no more connections, and waits for those that are open. What lasts longer than that is cut off.</summary>
    public void Close(TimeSpan timeout)
    {
        _isClosed = true;
        _listener.Stop();
        if (!SpinWait.SpinUntil(() => _connections.IsEmpty, timeout))
        {
            foreach (NetworkStream connection in _connections.Keys)
            {
                connection.Dispose();
            }
            SpinWait.SpinUntil(() => _connections.IsEmpty, TimeSpan.FromSeconds(2));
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
                // Somebody gave up before he was accepted, or the system has no socket left: others still come.
                await Task.Delay(100);
            }
        }
    }

    private async Task Serve(NetworkStream connection)
    {
        _connections[connection] = true;
        try
        {
            await _serve(connection);
        }
        catch (Exception failure) when (failure is IOException or OperationCanceledException or ObjectDisposedException)
        {
            // The other side has gone, or was cut off.
        }
        catch (Exception failure)
        {
            Log.Error(failure, "A connection to the program's own server ends");
        }
        await connection.DisposeAsync();
        _connections.TryRemove(connection, out _);
    }
}
