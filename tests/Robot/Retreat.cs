using System.Numerics;
using GameLogic.Combat;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Somebody who has had enough: leaves whatever is open until he can lead the hero a step. Finds panels without a way out and heroes who stand for ever.</summary>
internal static class Retreat
{
    /// <summary>In metres.</summary>
    private const float OneStep = 0.5f;
    private const float SecondsBetweenTouches = 0.6f;

    /// <summary>The ways out of panels, the better ones first.</summary>
    private static readonly string[] s_waysOut = ["btnClose", "btnCancel", "btn", "btnSure", "BtnAccept", "CButton", "Mask", "btnMask", "btnLogin"];

    public static async Task Go(float seconds)
    {
        double next = 0;
        int touches = 0;
        Vector3? start = null;
        await Player.Until(() =>
        {
            DynamicUnit? hero = UnitManager.Ins.player;
            start = hero == null ? null : start ?? hero.Transform.Position;
            if (hero != null && Vector3.Distance(hero.Transform.Position, start!.Value) > OneStep)
            {
                return true;
            }
            if (Time.Real >= next)
            {
                next = Time.Real + SecondsBetweenTouches;
                (Vector2 place, string what) = WayOut() ?? (hero == null ? null : Floor(hero.Transform.Position, touches)) ?? (Screen.SafeArea.Min + new Vector2(9f, 9f), "the corner");
                LogUtils.Log("retreat: ", what, " at ", place.ToString());
                Hands.Tap(place);
                touches++;
            }
            throw new Fault("there is no way back into the game");
        }, seconds);
    }

    /// <summary>The best way out of what is open, and its name. Some guides have none but to do what the hand shows.</summary>
    public static (Vector2, string)? WayOut()
    {
        if (Sight.Try(static () => Sight.Control("GuidePanel", "hand")) is { } hand)
        {
            return (Hands.MiddleOf(hand), "what the hand shows");
        }
        List<Control> controls = SceneObject.FindComponents<Control>().FindAll(static control => Sight.Reaches(control.SceneObject));
        return s_waysOut.Select(name => controls.Find(control => control.Name.Equals(name, StringComparison.OrdinalIgnoreCase))).FirstOrDefault(static control => control != null) is { } way
            ? (Hands.MiddleOf(way.SceneObject), Sight.PathOf(way.Transform))
            : null;
    }

    /// <summary>A place near the hero, another one each time: some lie behind walls.</summary>
    private static (Vector2, string)? Floor(Vector3 hero, int touches)
    {
        (float sin, float cos) = MathF.SinCos(touches * 2.4f);
        return Sight.Try<(Vector2, string)?>(() => (Sight.Floor(hero + new Vector3(sin, 0f, cos) * 2.5f), "the floor"));
    }
}
