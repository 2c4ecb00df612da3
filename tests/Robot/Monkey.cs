using System.Numerics;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Touches, drags and types at random, mostly on what it knows least, and now and then leaves a panel. The log tells where, for whoever looks for the cause of an error.</summary>
internal static class Monkey
{
    private const float LongestPause = 0.6f;

    /// <summary>One touch in so many leaves a panel, else it would stay for minutes in those with many controls.</summary>
    private const int WayOut = 12;

    /// <summary>Its question ends the game.</summary>
    private const string Repair = "btnFix";

    private static readonly Key[] s_keys = [.. Enum.GetValues<Key>().Where(static key => key >= Key.Space)];

    private static readonly Dictionary<string, int> s_known = [];

    public static async Task Play(float seconds, int seed)
    {
        Random chance = new(seed);
        for (double end = Time.Real + seconds; Time.Real < end;)
        {
            Act(chance);
            await Player.Idle(chance.NextSingle() * LongestPause);
        }
    }

    private static void Act(Random chance)
    {
        Vector2 pixel = Screen.SafeArea.Min + Screen.SafeArea.Size * new Vector2(chance.NextSingle(), chance.NextSingle());
        string what = "the picture";
        if (chance.Next(WayOut) == 0 && Retreat.WayOut() is { } way)
        {
            (pixel, what) = way;
        }
        else if (chance.Next(4) > 0 && SceneObject.FindComponents<Control>().FindAll(static control => Sight.Reaches(control.SceneObject)) is { Count: > 0 } controls)
        {
            SceneObject control = controls.MinBy(control => (s_known.GetValueOrDefault(Sight.PathOf(control.Transform)), chance.Next()))!.SceneObject;
            pixel = Hands.MiddleOf(control);
            what = Sight.PathOf(control.Transform);
            s_known[what] = s_known.GetValueOrDefault(what) + 1;
        }
        if (Canvases.Under(pixel) is { } hit && Sight.PathOf(hit.Transform).Contains(Repair, StringComparison.Ordinal))
        {
            return;
        }
        LogUtils.Log("monkey: ", what, " at ", pixel.ToString());
        switch (chance.Next(12))
        {
            case 0:
                Hands.Drag(pixel, pixel + new Vector2(chance.Next(-200, 200), chance.Next(-300, 300)));
                break;
            case 1:
                Hands.Tap(pixel, chance.NextSingle());
                break;
            case 2:
                Hands.Tap(pixel);
                Hands.Type("Neith 7");
                break;
            case 3:
                Hands.Press(s_keys[chance.Next(s_keys.Length)], chance.NextSingle());
                break;
            case 4:
                Hands.Move(pixel);
                Hands.Scroll(new Vector2(0f, chance.Next(-5, 5)));
                break;
            default:
                Hands.Tap(pixel);
                break;
        }
    }
}
