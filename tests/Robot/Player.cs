using System.Numerics;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Backend;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>
/// Sits inside the game and takes one step for each line that comes in, as a person would: by looking at the picture
/// and touching it. What is not there yet may still come.
/// </summary>
internal static class Player
{
    private const float Patience = 15f;
    private const float LongestFrame = 0.05f;
    private const int FramesAtRest = 3;
    private const float SecondLook = 0.4f;

    private static Vector2 s_lastTap;

    private static ServerPlayerProp Hero => ServerUnitManager.Ins.playerProp ?? throw new Fault("there is no hero");

    /// <summary>Makes this process the player's side of a <see cref="Game"/>. The game may start afterwards.</summary>
    public static void Begin()
    {
        TextWriter director = TextWriter.Synchronized(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        // Every entry begins with its level, and nothing else does.
        Log.Written += (level, text) => director.WriteLine($"{level}: {text.ReplaceLineEndings("\n    ")}");
        new Thread(() => Listen(director)) { IsBackground = true }.Start();
    }

    private static void Listen(TextWriter director)
    {
        while (Console.ReadLine() is { } line)
        {
            MainThread.Post(async () => director.WriteLine(Game.Answer + await Take(new Step(line))));
        }
        App.Quit();
    }

    /// <summary>Takes a step and returns why it did not hold, or an empty text.</summary>
    private static async Task<string> Take(Step step)
    {
        try
        {
            await Take(step.Word("a verb"), step);
            while (Hands.AreBusy)
            {
                await Task.Yield();
            }
            // Its effects belong to the step.
            await Task.Yield();
            return "";
        }
        catch (Exception fault)
        {
            return fault is Fault ? fault.Message : fault.ToString().ReplaceLineEndings(" ");
        }
    }

    private static async Task Take(string verb, Step step)
    {
        switch (verb)
        {
            case "wait":
                string panel = step.Word("a panel");
                await AtRest(() => Sight.Pose(Sight.Panel(panel)), step.Number(Patience));
                break;
            case "tap":
                await Tap(await Reach(step));
                break;
            case "beside":
                string card = step.Word("a panel");
                await AtRest(() => Sight.Pose(Sight.Panel(card)), Patience);
                // No card reaches the very corner.
                await Tap(Screen.SafeArea.Min + new Vector2(9f, 9f));
                break;
            case "type":
                Hands.Tap(await Reach(step));
                Hands.Type(step.Text());
                break;
            case "drag":
                Vector2 from = await Reach(step);
                Vector2 way = new(step.Number("how far right"), step.Number("how far up"));
                Hands.Drag(from, from + way * (Screen.Size.X / 1080f));
                break;
            case "key":
                string name = step.Word("a key");
                Hands.Press(Enum.TryParse(name, out Key key) ? key : throw new Fault($"there is no key '{name}'"), step.Number(0f));
                break;
            case "idle":
                await Idle(step.Number("how many seconds"));
                break;
            case "expect-text":
                await ExpectText(step.Word("a panel"), step.Word("a path"), step.Text());
                break;
            case "touch":
                Vector3 place = new(step.Number("a place, x"), 0f, step.Number("a place, z"));
                // While the hero walks, the picture moves on before the finger is lifted.
                Hands.Tap(await AtRest(() => Vector2.Round(Sight.Floor(place)), Patience));
                break;
            case "level":
                int level = (int)step.Number("a level");
                await Until(() => Sight.Level == level ? level : throw new Fault("the hero is not there"), step.Number(Patience));
                break;
            case "walk":
                Vector3 goal = new(step.Number("a place, x"), 0f, step.Number("a place, z"));
                await Hunt.Walk(goal, step.Number(Patience));
                break;
            case "visit":
                await Hunt.Visit(step.Word("a name"), step.Number(Patience));
                break;
            case "hunt":
                await Hunt.Go(step.Number(Patience));
                break;
            case "follow":
            case "skip":
                await Newcomer.Follow(step.Word("a goal"), step.Number(Patience), skips: verb == "skip");
                break;
            case "dress":
                await Wardrobe.Unpack(Patience);
                await Wardrobe.Dress(Patience);
                break;
            case "monkey":
                await Monkey.Play(step.Number("how many seconds"), (int)step.Number(1f));
                break;
            case "retreat":
                await Retreat.Go(step.Number(Patience));
                break;
            case "send":
                Signals.Send(step);
                break;
            case Run.Veteran:
                GameServer server = await Until(static () => Servers.Game ?? throw new Fault("there is no game server"), Patience);
                await server.SkipTutorial("Ankhara");
                break;
            case "own":
                await Gifts.Give(step, Patience);
                break;
            case "drain":
                Hero.ReduceMp(Hero.mpValue);
                break;
            case "die":
                Hero.ReduceHp(AtkType.Buff, Hero.hpValue, "");
                break;
            case "playground":
                Playground.Open();
                break;
            case "pile":
                Pile.Open();
                break;
            case "shuffle":
                await Pile.Shuffle(step.Word("the panel to close first"));
                break;
            case "shot":
                await Shoot(step.Word("a name"));
                break;
            default:
                throw new Fault("there is no such step");
        }
    }

    public static async Task Idle(float seconds)
    {
        for (double end = Time.Real + seconds; Time.Real < end;)
        {
            await Task.Yield();
        }
    }

    /// <inheritdoc cref="Touch(Func{Vector2}, float)"/>
    public static Task Touch(string panel, string path, float seconds) => Touch(() => Sight.Middle(panel, path), seconds);

    /// <summary>Touches a place as soon as it can be touched, and waits for what comes of it.</summary>
    public static async Task Touch(Func<Vector2> place, float seconds)
    {
        // A list that is scrolled to the same row again comes to rest only to the pixel.
        Hands.Tap(await AtRest(() => Vector2.Round(place()), seconds));
        await Idle(0.8f);
    }

    /// <summary>Keeps a picture, if there is a window.</summary>
    public static async Task Shoot(string name)
    {
        if (App.Host is WindowHost window)
        {
            (await window.Shoot()).Save(name + ".png");
        }
    }

    /// <summary>Touches a place. What has just opened where he touched last he looks at first.</summary>
    private static async Task Tap(Vector2 place)
    {
        if (EventSystem.IsDoubleClick(s_lastTap, Time.Real, place))
        {
            await Idle(SecondLook);
        }
        Hands.Tap(place);
        s_lastTap = place;
    }

    private static async Task<Vector2> Reach(Step step)
    {
        string panel = step.Word("a panel"), path = step.Word("a path");
        return await AtRest(() => Sight.Middle(panel, path), Patience);
    }

    private static Task ExpectText(string panel, string path, string text) => Until(() =>
    {
        string? shown = Sight.Control(panel, path).GetComponentInChildren<Text>()?.Content.Replace('\n', ' ');
        return shown == text ? shown : throw new Fault($"it says '{shown}'");
    }, Patience);

    /// <summary>Looks until the same is seen for some frames.</summary>
    public static Task<T> AtRest<T>(Func<T> look, float seconds)
    {
        T? last = default;
        int frames = 0;
        return Until(() =>
        {
            T seen = look();
            frames = EqualityComparer<T>.Default.Equals(seen, last) ? frames + 1 : 0;
            last = seen;
            return frames >= FramesAtRest ? seen : throw new Fault("it does not come to rest");
        }, seconds);
    }

    /// <summary>Looks once a frame until there is no fault any more, or the time is up. On a machine that is busy with other things, time goes by as slowly as the game.</summary>
    public static async Task<T> Until<T>(Func<T> look, float seconds)
    {
        while (true)
        {
            try
            {
                return look();
            }
            catch (Fault) when (seconds > 0f)
            {
                seconds -= MathF.Min(Time.UnscaledDelta, LongestFrame);
                await Task.Yield();
            }
        }
    }
}
