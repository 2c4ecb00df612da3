using System.Globalization;
using System.Runtime.InteropServices;
using Launch;
using Velmora.Backend;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>The game as a program of its own: a window, and the launch scene in it.</summary>
public static class Program
{
    // Windows waits for 5 s at most.
    private static readonly TimeSpan s_longestEnd = TimeSpan.FromSeconds(4);
    private static readonly ManualResetEventSlim s_hasEnded = new();

    public static int Main()
    {
        // Data is read and written the same way on every desktop, on worker threads as well.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        AppDomain.CurrentDomain.UnhandledException += static (_, fault) => Log.Error($"The game breaks off: {fault.ExceptionObject}");
        TaskScheduler.UnobservedTaskException += static (_, fault) => Log.Error(fault.Exception, "Work that nobody waits for");

        // Closing the terminal or logging out ends the game as closing its window does.
        using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndInOrder);
        using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndInOrder);
        using PosixSignalRegistration hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndInOrder);
        if (Resources.IsEmpty)
        {
            return 1;
        }
        try
        {
            // The window needs a while to open, which is long enough for the servers.
            Task<UpdateServer?> starting = Background.Run(Servers.StartOwn);
            using WindowHost window = new("Velmora");
            using UpdateServer? server = starting.Result;
            Servers.TellGame(server);
            ChooseLanguage();
            Scene.LoadAsync("Resources/Scenes/Launch");
            window.Run();
            return 0;
        }
        catch (Exception failure)
        {
            Log.Error(failure, "The game cannot go on");
            return 1;
        }
        finally
        {
            s_hasEnded.Set();
        }
    }

    /// <summary>Does what an installer would: until the player chooses, the game speaks the desktop's language.</summary>
    private static void ChooseLanguage()
    {
        if (!Preferences.Has(Language.LanguageKey))
        {
            Preferences.SetInt(Language.LanguageKey, (int)(Device.Language == "zh" ? Language.LanguageType.China : Language.LanguageType.English));
        }
    }

    private static void EndInOrder(PosixSignalContext signal)
    {
        signal.Cancel = true;
        App.Quit();
        if (OperatingSystem.IsWindows())
        {
            // When its console is closed, a process ends as soon as this returns, and the game would not be saved.
            s_hasEnded.Wait(s_longestEnd);
        }
    }
}
