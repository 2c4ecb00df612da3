using System.Threading.Channels;

namespace Velmora.Backend;

/// <summary>Somebody who is connected, and what the server remembers of him for as long as he is.</summary>
internal sealed class Player
{
    /// <summary>A game that leaves so many bytes lying has stopped reading.</summary>
    private const int LargestQueue = 4_000_000;

    private readonly Channel<byte[]> _frames = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private int _waitingBytes;

    /// <summary>Raised when nothing more will be sent.</summary>
    public event Action? Ended;

    public bool HasEnded { get; private set; }

    /// <summary>Opens the gate once, for the hero of the account that has logged in.</summary>
    public (long Key, long Hero)? Entry { get; set; }

    /// <summary>The hero whom he plays; 0 before the gate.</summary>
    public long Hero { get; set; }

    /// <summary>Whether he has the hero's record, so that he can understand what changes.</summary>
    public bool HearsPushes { get; set; }

    /// <summary>Whether he got the reward for the time since he played last, if there was one.</summary>
    public bool HasAward { get; set; }

    /// <summary>What his kills left and he has not picked up, the oldest first.</summary>
    public List<Item> Ground { get; set; } = [];

    /// <summary>
    /// Whether his game shows none of it any more. What he picked up just before may still be on its way here, so all is kept
    /// until the next kill.
    /// </summary>
    public bool HasLeftGround { get; set; }

    /// <summary>The levels of the normal map in which he killed something since he passed one.</summary>
    public HashSet<int> Fights { get; } = [];

    public void Send(byte[] frame)
    {
        if (_frames.Writer.TryWrite(frame) && Interlocked.Add(ref _waitingBytes, frame.Length) > LargestQueue)
        {
            End();
        }
    }

    /// <summary>Takes what has been sent to him, in this order, until the end.</summary>
    public async IAsyncEnumerable<byte[]> TakeFrames()
    {
        await foreach (byte[] frame in _frames.Reader.ReadAllAsync())
        {
            Interlocked.Add(ref _waitingBytes, -frame.Length);
            yield return frame;
        }
    }

    /// <summary>Ends the connection when all that was sent has left.</summary>
    public void End()
    {
        HasEnded = true;
        _frames.Writer.TryComplete();
        Ended?.Invoke();
    }
}
