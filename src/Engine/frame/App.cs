namespace Velmora.Engine;

/// <summary>The running game: its frames, its pauses and its end.</summary>
public static class App
{
    /// <summary>The name by which systems and stores know the game.</summary>
    public const string Identifier = "com.velmora.game";

    private static bool s_isQuitting;

    public static string Version { get; } = typeof(App).Assembly.GetName().Version!.ToString(3);

    /// <summary>What the game runs on: the real window or the headless host.</summary>
    public static Host Host { get; private set; } = null!;

    /// <summary>What was seen of the game in the last frame, as plain data.</summary>
    public static DrawList Picture { get; } = new();

    /// <summary>Whether the window is minimised.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Whether somebody asked for the end. The frame under way is finished first.</summary>
    public static bool IsQuitting => s_isQuitting;

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => s_isQuitting = true;

    /// <summary>Makes the calling thread the main thread and runs the game on this host.</summary>
    public static void Begin(Host host)
    {
        Host = host;
        MainThread.Claim();
    }

    /// <summary>One frame, from the player's input to what is seen of it. Nothing else drives game code.</summary>
    public static void Frame()
    {
        Host.ReadWindow();
        int physicsSteps = Time.BeginFrame();
        Input.BeginFrame();
        TellPause();
        Mixer.Advance(Time.UnscaledDelta);
        EventSystem.Process();
        MainThread.RunPosted();
        Schedule.RunStarts();
        Schedule.RunUpdates();
        RunningTweens.Advance();
        RunningTrees.Tick();
        for (int step = 0; step < physicsSteps; step++)
        {
            Schedule.RunFixedUpdates();
        }
        Crowd.Advance(Time.Delta);
        EntityWorld.AdvanceAll(Time.Delta);
        Routine.ResumeAll();
        Schedule.RunLateUpdates();
        AnimationPlayer.AdvanceAll(Time.Delta);
        Gui.Run();
        Canvases.UpdateLayout();
        Camera.DrawAll(Picture);
        Host.Draw();
        DestroyQueue.Run();
    }

    /// <summary>Runs the quit callbacks of all components.</summary>
    public static void End()
    {
        s_isQuitting = true;
        Schedule.RunQuit();
    }

    private static void TellPause()
    {
        if (IsPaused != Host.IsMinimised)
        {
            IsPaused = Host.IsMinimised;
            Schedule.RunPause();
        }
    }
}
