using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velmora.Engine;

/// <summary>
/// Where the window's drawing happens. A graphics card works by itself, so that is the calling thread. Where the processor takes its place,
/// calls wait for their pixels: there it is a thread of its own, and the game works on the next frame meanwhile.
/// </summary>
internal sealed class DrawingThread : IDisposable
{
    private readonly ConcurrentQueue<Action> _queue = new();
    private readonly SemaphoreSlim _waiting = new(0), _done = new(0);
    private readonly Action<bool>? _makeCurrent;
    private readonly Action _sayDone;
    private readonly Thread? _thread;
    private ExceptionDispatchInfo? _failure;

    /// <param name="makeCurrent">Makes the window's context that of the thread that calls it, or lets go of it; null to draw on the calling thread.</param>
    public DrawingThread(Action<bool>? makeCurrent)
    {
        (_makeCurrent, _sayDone) = (makeCurrent, () => _done.Release());
        if (makeCurrent is not null)
        {
            makeCurrent(false);
#pragma warning disable RS0030 // It lasts as long as the window, which ends it.
            _thread = new Thread(Work) { IsBackground = true, Name = "Drawing" };
#pragma warning restore RS0030
            _thread.Start();
        }
    }

    /// <summary>Does the work and returns when it is done, so it may read all that belongs to the game.</summary>
    public void Run(Action work)
    {
        Post(work);
        if (_thread is not null)
        {
            Post(_sayDone);
            _done.Wait();
        }
        Interlocked.Exchange(ref _failure, null)?.Throw();
    }

    /// <summary>Does the work after all that came before it, while the game goes on. So it must not read what the game may change.</summary>
    public void Post(Action work)
    {
        if (_thread is null)
        {
            work();
            return;
        }
        _queue.Enqueue(work);
        _waiting.Release();
    }

    /// <summary>Ends after all work, and lets the calling thread draw again.</summary>
    public void Dispose()
    {
        if (_thread is not null)
        {
            // Nothing to take is the sign to end.
            _waiting.Release();
            _thread.Join();
            _makeCurrent!(true);
        }
    }

    private void Work()
    {
        _makeCurrent!(true);
        for (_waiting.Wait(); _queue.TryDequeue(out Action? work); _waiting.Wait())
        {
            try
            {
                work();
            }
            catch (Exception failure)
            {
                _failure = ExceptionDispatchInfo.Capture(failure);
            }
        }
        _makeCurrent(false);
    }
}
