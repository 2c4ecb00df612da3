using System.Diagnostics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Lua;
using GameLogic.Screens;
using Launch;
using Velmora.Backend;

namespace Velmora.Bench;

/// <summary>How long the player waits for the town, and what it costs without its picture while the hero stands there.</summary>
internal sealed class TownFigures : Figures
{
    private const int Frames = 600, Visits = 5;
    private const int Frame = 1000 / 60;

    private double _switched;

    /// <summary>Whether the hero stands in the town for all to see.</summary>
    public static bool IsHeroThere =>
        API.Scene.CurSceneType == SceneType.MainScene
        && UnitManager.Ins.player is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true }
        && !API.CommonUI.CommonUIService.LuaStateRunning(CommonUIHelper.LoadingPanelService);

    public override void Measure()
    {
        using HeadlessHost host = new(realTime: true);
        using UpdateServer server = Servers.Start();
        Servers.TellGame(server);
        bool hasBegun = false;
        API.AppEvent.Add(AppEventId.APP_GUIDE_FINISHED, _ => hasBegun = true);
        Scene.LoadAsync("Resources/Scenes/Launch");
        Await(() => hasBegun && API.Gui.TryGetShowPanel<LoginPanel>(out _));
        Servers.Game!.SkipTutorial("Bench").Wait();
        API.GameEvent.Add(GameEventId.SCENE_SWITCH, _ => _switched = Time.Real);

        double[] waits = new double[Visits];
        for (int i = 0; i < Visits; i++)
        {
            if (i > 0)
            {
                API.Scene.GoBackLogin();
                Await(static () => API.Gui.TryGetShowPanel<LoginPanel>(out _));
            }
            LogIn();
            Await(static () => IsHeroThere);
            waits[i] = (Time.Real - _switched) * 1000.0;
        }
        Print("from the login to the hero in the town, the first time", waits[0]);
        Print("the same, later", waits.Order().ElementAt(Visits / 2));

        // Until the beam of light has gone and what comes after a login is there.
        double rest = Time.Real + 4.0;
        Await(() => Time.Real > rest);
        Print("frame of the town", Median(Frames, () => host.Step()));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            host.Step();
        }
        Print("bytes allocated by such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");

        void Await(Func<bool> condition)
        {
            while (!condition())
            {
                long start = Stopwatch.GetTimestamp();
                host.Step();
                Thread.Sleep(Math.Max(0, Frame - (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds));
            }
        }
    }

    public static void LogIn() =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LOGIN_GAME, VarStore.CreateVarStore().AddString("bench").AddString("bench"));
}
