using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velmora.Engine;

/// <summary>Work for the thread that runs the game. Awaits that begin on it resume on it, in the next frame.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> s_posted = new();
    private static int s_id;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == s_id;

    /// <summary>Runs the call on the main thread near the start of the next frame.</summary>
    public static void Post(Action call) => s_posted.Enqueue((static state => ((Action)state!)(), call));

    internal static void Claim()
    {
        s_id = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(new Context());
    }

    internal static void RunPosted()
    {
        // What these calls post belongs to the next frame.
        for (int left = s_posted.Count; left > 0 && s_posted.TryDequeue(out var posted); left--)
        {
            try
            {
                posted.Call(posted.State);
            }
            catch (Exception failure)
            {
                Log.Error(failure, "A call posted to the main thread");
            }
        }
    }

    private sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => s_posted.Enqueue((call, state));

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsCurrent)
            {
                call(state);
                return;
            }
            using ManualResetEventSlim done = new();
            ExceptionDispatchInfo? failure = null;
            Post(_ =>
            {
                try
                {
                    call(state);
                }
                catch (Exception thrown)
                {
                    failure = ExceptionDispatchInfo.Capture(thrown);
                }
                done.Set();
            }, null);
            done.Wait();
            failure?.Throw();
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
