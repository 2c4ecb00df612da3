namespace Velmora.Engine;

/// <summary>Work on background threads. All of it is started here, so that a host on the virtual clock can wait for it.</summary>
public static class Background
{
    private static readonly Lock s_lock = new();
    private static readonly HashSet<Task> s_running = [];

    public static Task Run(Action work) => Start(() =>
    {
        work();
        return Task.FromResult(true);
    });

    public static Task<T> Run<T>(Func<T> work) => Start(() => Task.FromResult(work()));

    public static Task Run(Func<Task> work) => Start(async () =>
    {
        await work();
        return true;
    });

    /// <summary>Waits until nothing that was started here is still running; false when one round of it takes longer than the limit.</summary>
    internal static bool WaitForAll(TimeSpan? limit = null)
    {
        while (true)
        {
            Task[] running;
            lock (s_lock)
            {
                s_running.RemoveWhere(static task => task.IsCompleted);
                running = [.. s_running];
            }
            if (running.Length == 0)
            {
                return true;
            }
            if (!Task.WhenAll(running).ContinueWith(static _ => { }, TaskScheduler.Default).Wait(limit ?? Timeout.InfiniteTimeSpan))
            {
                return false;
            }
        }
    }

    private static Task<T> Start<T>(Func<Task<T>> work)
    {
        // The result is set inside the tracked work, so that its continuation is posted before the work counts as ended.
        TaskCompletionSource<T> result = new();
        Task running = Task.Run(async () =>
        {
            try
            {
                result.SetResult(await work());
            }
            catch (Exception failure)
            {
                result.SetException(failure);
            }
        });
        lock (s_lock)
        {
            s_running.RemoveWhere(static old => old.IsCompleted);
            s_running.Add(running);
        }
        return result.Task;
    }
}
