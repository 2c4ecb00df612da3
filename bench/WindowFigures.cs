using System.Diagnostics;
using System.Globalization;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Screens;
using Launch;
using Velmora.Backend;
using Velmora.Gallery;

namespace Velmora.Bench;

/// <summary>What the game costs in a real window of 540 x 960 where the processor draws in place of a graphics card.</summary>
internal sealed class WindowFigures : Figures
{
    private const string Order = "window", Counter = "ps-invocations", CounterFile = "ps_invocations";
    private const int Width = 540, Height = 960;
    private const double Rest = 4.0, Length = 6.0;

    // Four fifths of this display's height are the window.
    private const string Display = "675x1200x24";

    private static readonly (string Name, Action Play, Func<Task> Reach)[] s_places =
    [
        ("login", static () => PlayLogin(GameGraphicQuality.HIGH_QUALITY), ReachLogin),
        ("login with middle graphics", static () => PlayLogin(GameGraphicQuality.MIDDLE_QUALITY), ReachLogin),
        ("login with low graphics", static () => PlayLogin(GameGraphicQuality.LOW_QUALITY), ReachLogin),
        ("town", static () => PlayLogin(GameGraphicQuality.HIGH_QUALITY), ReachTown),
        ("town with middle graphics", static () => PlayLogin(GameGraphicQuality.MIDDLE_QUALITY), ReachTown),
        ("town with low graphics", static () => PlayLogin(GameGraphicQuality.LOW_QUALITY), ReachTown),
        ("fight", static () => PlayFight(GameGraphicQuality.HIGH_QUALITY), ReachFight),
        ("fight with middle graphics", static () => PlayFight(GameGraphicQuality.MIDDLE_QUALITY), ReachFight),
        ("fight with low graphics", static () => PlayFight(GameGraphicQuality.LOW_QUALITY), ReachFight),
    ];

    // The first level of each region.
    private static readonly (string Name, Action Play, Func<Task> Reach)[] s_regions =
        [.. Enumerable.Range(0, 8).Select(static region => 1001 + region * 5).Select(static level => ($"fight in level {level}", (Action)(static () => PlayFight(GameGraphicQuality.HIGH_QUALITY)), (Func<Task>)(() => ReachFight(level))))];

    public override void Measure() => Measure(s_places);

    /// <summary>The same fight in each region, none of which may cost more than the first.</summary>
    public static void MeasureRegions() => Measure(s_regions);

    private static void Measure((string Name, Action Play, Func<Task> Reach)[] places)
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }
        using Process display = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {Display} -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        try
        {
            string number = display.StandardOutput.ReadLine()!;
            foreach ((string name, _, _) in places)
            {
                Measure(name, number);
            }
        }
        finally
        {
            display.Kill();
        }
    }

    private static void Measure(string name, string display)
    {
        string folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        ProcessStartInfo start = new("dotnet", [typeof(WindowFigures).Assembly.Location, Order, name])
        {
            RedirectStandardOutput = true,
            Environment =
            {
                ["DISPLAY"] = ":" + display,
                ["VELMORA_HOME"] = folder,
                ["LIBGL_ALWAYS_SOFTWARE"] = "1",
                ["GALLIUM_HUD"] = Counter,
                ["GALLIUM_HUD_VISIBLE"] = "false",
                ["GALLIUM_HUD_DUMP_DIR"] = folder,
            },
        };
        using Process game = Process.Start(start)!;
        double[] found = [.. game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(static text => double.Parse(text, CultureInfo.InvariantCulture))];
        game.WaitForExit();
        // Written twice a second, so these are the last three.
        double[] shaded = [.. File.ReadLines(Path.Combine(folder, CounterFile)).Select(static text => double.Parse(text, CultureInfo.InvariantCulture)).TakeLast((int)Length)];
        Directory.Delete(folder, recursive: true);
        Print($"{name} in a window: frames", found[0], "a second");
        Print($"{name} in a window: processor", found[1], "cores");
        Print($"{name} in a window: shaded pixels", shaded.Average() / (Width * Height), "for each of the picture");
        Print($"{name} in a window: memory", found[2], "MB");
    }

    /// <summary>The other side of the measurement: the game in a window, which says what it took. Whether this is one.</summary>
    public static bool RanGame(string[] arguments)
    {
        if (arguments is not [Order, string name])
        {
            return false;
        }
        TextWriter director = Console.Out;
        Console.SetOut(TextWriter.Null);
        (_, Action play, Func<Task> reach) = Array.Find([.. s_places, .. s_regions], place => place.Name == name);
        MainThread.Post(async () =>
        {
            await reach();
            await Frames(Rest);
            using Process self = Process.GetCurrentProcess();
            TimeSpan work = self.TotalProcessorTime;
            double begin = Time.Real;
            int frames = await Frames(Length);
            self.Refresh();
            double seconds = Time.Real - begin;
            foreach (double figure in (double[])[frames / seconds, (self.TotalProcessorTime - work).TotalSeconds / seconds, self.WorkingSet64 / 1e6])
            {
                director.WriteLine(figure.ToString(CultureInfo.InvariantCulture));
            }
            App.Quit();
        });
        play();
        return true;
    }

    private static void Choose(int quality)
    {
        Preferences.SetInt(SettingManager.KEYWORD_GRAPHIC_QUALITY, quality);
        Preferences.SetInt(SettingManager.KEYWORD_SCENE_SHODOWS, quality > GameGraphicQuality.LOW_QUALITY ? 1 : 0);
        Preferences.SetInt(SettingManager.KEYWORD_POSTPROCESS, quality > GameGraphicQuality.MIDDLE_QUALITY ? 1 : 0);
    }

    /// <summary>The game as it starts for a player who has chosen this level.</summary>
    private static void PlayLogin(int quality)
    {
        Choose(quality);
        _ = Desktop.Program.Main();
    }

    private static async Task ReachLogin()
    {
        // Whoever asks for panels before the launch has ended finds none for good.
        bool hasBegun = false;
        API.AppEvent.Add(AppEventId.APP_GUIDE_FINISHED, _ => hasBegun = true);
        while (!hasBegun || !API.Gui.TryGetShowPanel("BillboardPanel", out _))
        {
            await Task.Yield();
        }
        API.UIService.Close<BillboardPanelService>();
    }

    private static async Task ReachTown()
    {
        await ReachLogin();
        await Servers.Game!.SkipTutorial("Bench");
        TownFigures.LogIn();
        while (!TownFigures.IsHeroThere)
        {
            await Task.Yield();
        }
    }

    private static void PlayFight(int quality)
    {
        using WindowHost window = new("Velmora: fight");
        Choose(quality);
        Gallery.Game.BeginFight();
        window.Run();
    }

    private static async Task ReachFight()
    {
        while (SceneObject.FindComponents<NavigationSurface>().Count == 0)
        {
            await Task.Yield();
        }
        Battle.Open();
    }

    private static async Task ReachFight(int level)
    {
        await ReachFight();
        Battle.MoveTo(level);
    }

    /// <summary>Lets the game run for some seconds and counts its frames.</summary>
    private static async Task<int> Frames(double seconds)
    {
        int first = Time.FrameCount;
        for (double end = Time.Real + seconds; Time.Real < end;)
        {
            await Task.Yield();
        }
        return Time.FrameCount - first;
    }
}
