using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Leads the hero to the monsters as a player does: by touching the floor ahead of him.</summary>
internal static class Hunt
{
    /// <summary>How near the hero is when the monsters come by themselves.</summary>
    private const float Near = 4f;

    private const float SecondsBetweenTouches = 0.7f;

    public static async Task Go(float seconds)
    {
        double end = Time.Real + seconds, next = 0;
        NavigationPath way = new();
        while (Time.Real < end)
        {
            DynamicUnit hero = UnitManager.Ins.player!;
            Monster? monster = SceneObject.FindComponents<Monster>().FindAll(static monster => monster is { unitId.Length: > 0, isDead: false })
                .MinBy(monster => Vector3.Distance(monster.Transform.Position, hero.Transform.Position));
            if (monster != null && Time.Real >= next && Navigation.FindPath(hero.Transform.Position, monster.Transform.Position, way))
            {
                if (Vector3.Distance(hero.Transform.Position, monster.Transform.Position) < Near)
                {
                    return;
                }
                Hands.Tap(Ahead(way));
                next = Time.Real + SecondsBetweenTouches;
            }
            await Task.Yield();
        }
        throw new Fault("the hero reaches no monster");
    }

    /// <summary>The farthest point of the way that can be touched; buttons may lie above the others.</summary>
    private static Vector2 Ahead(NavigationPath way)
    {
        for (float distance = 6f; ; distance--)
        {
            try
            {
                return Sight.Floor(PointOn(way, distance));
            }
            catch (Fault) when (distance > 1f)
            {
            }
        }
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
