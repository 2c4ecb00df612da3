using System.Numerics;
using GameLogic.Combat;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Leads the hero somewhere as a player does: by touching the floor ahead of him.</summary>
internal static class Hunt
{
    /// <summary>How near the hero is when the monsters come by themselves.</summary>
    private const float Near = 4f;

    private const float Arrived = 0.8f;

    private const float SecondsBetweenTouches = 0.7f;

    /// <summary>To whatever monster is the nearest.</summary>
    public static Task Go(float seconds) => Lead(static hero => SceneObject.FindComponents<Monster>().FindAll(static monster => monster is { unitId.Length: > 0, isDead: false })
        .Select(static monster => (Vector3?)monster.Transform.Position)
        .MinBy(place => Vector3.Distance(place!.Value, hero.Transform.Position)), static left => left < Near, seconds);

    public static Task Walk(Vector3 place, float seconds) => Lead(_ => place, static left => left < Arrived, seconds);

    /// <summary>To somebody in the town, or to a gate: on until he is in the picture, then with a touch on him.</summary>
    public static async Task Visit(string name, float seconds)
    {
        BehaviorTree host = await Player.Until(() => SceneObject.FindComponents<BehaviorTree>().Find(tree => tree.Name == name) ?? throw new Fault("he is not here"), seconds);
        Vector3 middle = host.Transform.Find("Tap")!.Position;
        await Lead(_ => middle, _ => TryTouch(), seconds);

        // At once, for the way on over the floor may already lead into the area of a gate.
        bool TryTouch()
        {
            Vector2? place = Sight.Try<Vector2?>(() => Sight.Floor(middle));
            if (place is not null)
            {
                Hands.Tap(place.Value);
            }
            return place is not null;
        }
    }

    /// <param name="isThere">Is told how far the hero is from where his way will end.</param>
    private static Task Lead(Func<DynamicUnit, Vector3?> goal, Predicate<float> isThere, float seconds)
    {
        double next = 0;
        NavigationPath way = new();
        return Player.Until(() =>
        {
            DynamicUnit? hero = UnitManager.Ins.player;
            if (hero != null && Time.Real >= next && goal(hero) is { } place && Navigation.FindPath(hero.Transform.Position, place, way))
            {
                if (isThere(Vector3.Distance(hero.Transform.Position, way.Corners[^1])))
                {
                    return true;
                }
                if (Ahead(way) is { } floor)
                {
                    Hands.Tap(floor);
                }
                next = Time.Real + SecondsBetweenTouches;
            }
            throw new Fault("the hero does not get there");
        }, seconds);
    }

    /// <summary>The farthest point of the way that can be touched; buttons may lie above the others, or a panel above all.</summary>
    private static Vector2? Ahead(NavigationPath way)
    {
        Vector2? floor = null;
        for (float distance = 6f; distance > 0f && floor is null; distance--)
        {
            floor = Sight.Try<Vector2?>(() => Sight.Floor(PointOn(way, distance)));
        }
        return floor;
    }

    private static Vector3 PointOn(NavigationPath way, float distance)
    {
        for (int i = 1; i < way.Corners.Count; i++)
        {
            Vector3 step = way.Corners[i] - way.Corners[i - 1];
            if (step.Length() >= distance)
            {
                return way.Corners[i - 1] + Vector3.Normalize(step) * distance;
            }
            distance -= step.Length();
        }
        return way.Corners[^1];
    }
}
