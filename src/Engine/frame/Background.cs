namespace Velmora.Engine;

/// <summary>Work beside the main thread. All of it is started here, so that a host on the virtual clock can wait for it.</summary>
public static class Background
{
    private static readonly Lock s_lock = new();
    private static readonly HashSet<Task> s_running = [];

    public static Task Run(Action work) => Keep(Task.Run(work));

    public static Task<T> Run<T>(Func<T> work) => Keep(Task.Run(work));

    public static Task Run(Func<Task> work) => Keep(Task.Run(work));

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

    private static T Keep<T>(T task) where T : Task
    {
        lock (s_lock)
        {
            s_running.RemoveWhere(static old => old.IsCompleted);
            s_running.Add(task);
        }
        return task;
    }
}
