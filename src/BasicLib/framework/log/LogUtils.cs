using System.Collections.Concurrent;
using System.Text;
using EngineLog = Velmora.Engine.Log;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// The game's log. Any thread may write: it only builds the entry's text, and one writer brings all waiting entries
/// to the file and to the engine's log.
/// </summary>
public static partial class LogUtils
{
    private static readonly Lock s_lockObject = new();
    private static readonly StringBuilder s_sb3 = new();
    private static readonly ConcurrentQueue<Entry> s_waiting = new();
    private static readonly LogJob s_writer = new();
    private static Action<string, string, string>? s_reportFuncHandler;
    private static uint s_logIdx;

    /// <summary>Whether this thread is passing something to the engine's log, whose lines otherwise come here.</summary>
    [ThreadStatic]
    private static bool t_isTelling;

    /// <summary>Writes the joined pieces.</summary>
    public static void Log(params string?[] args) => Write(LogLevel.Info, args);

    public static void Warning(params string?[] args) => Write(LogLevel.Warning, args);

    public static void Error(params string?[] args) => Write(LogLevel.Error, args);

    /// <summary>Hands every error to somebody else at once, as type, message and stack; null switches that off.</summary>
    public static void SetLogReportHandler(Action<string, string, string>? handler) => s_reportFuncHandler = handler;

    private static void Write(LogLevel level, string?[] args)
    {
        lock (s_lockObject)
        {
            string stack = Define.IsLogEnable ? Environment.StackTrace : "";
            string message = BuildMessage(args);
            string content = stack.Length > 0 ? string.Join(Environment.NewLine, message, "", stack, "") : message;
            Queue(new Entry(level, content, IsFromEngine: false));
            if (level == LogLevel.Error && s_reportFuncHandler is not null)
            {
                s_reportFuncHandler("Error", message, stack.Length > 0 ? stack : Environment.StackTrace);
            }
        }
    }

    private static string BuildMessage(string?[] args)
    {
        s_sb3.Clear().Append('[').Append(s_logIdx++).Append("] ");
        if (Environment.CurrentManagedThreadId == Define.MainThreadId)
        {
            s_sb3.Append('[').Append(Time.FrameCount).Append("] ");
        }
        else
        {
            s_sb3.Append("[Thread] ");
        }
        foreach (string? piece in args ?? [])
        {
            s_sb3.Append(piece);
        }
        return s_sb3.ToString();
    }

    private static void Queue(Entry entry)
    {
        s_waiting.Enqueue(entry);
        WakeWriter();
    }

    private static void WakeWriter()
    {
        // The pool is a component, so only the main thread may make it.
        if (MainThread.IsCurrent || ThreadQueuePools.exists)
        {
            ThreadQueuePools.Ins.Push(s_writer);
        }
        else
        {
            MainThread.Post(WakeWriter);
        }
    }

    /// <summary>Takes the engine's own lines into the same file. The engine may log while it holds a lock, so nothing here may wait for one under which somebody logs.</summary>
    private static void OnEngineLine(LogLevel level, string text)
    {
        if (!t_isTelling)
        {
            Queue(new Entry(level, text, IsFromEngine: true));
        }
    }

    /// <summary>Passes a line to the engine's log; a silent one reaches only its listeners, not the console.</summary>
    private static void Tell(LogLevel level, string text, bool silent = false)
    {
        t_isTelling = true;
        try
        {
            EngineLog.Write(level, text, silent);
        }
        finally
        {
            t_isTelling = false;
        }
    }

    private readonly record struct Entry(LogLevel Level, string Content, bool IsFromEngine);

    /// <summary>Writes all that waits. There is one such job, which waits for its turn whenever there are new entries.</summary>
    public class LogJob : ThreadJob
    {
        public override State Execute()
        {
            WriteWaiting();
            return State.Succeed;
        }

        public override void Dispatcher()
        {
        }
    }
}
