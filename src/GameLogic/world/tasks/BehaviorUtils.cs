using System.Numerics;

namespace GameLogic.Client;

/// <summary>Steps and places that several tasks need.</summary>
public static class BehaviorUtils
{
    private const float ARRIVED = 0.2f;

    /// <summary>One frame's step on the way to the target; true when the unit is there. The edge of the floor becomes the new target.</summary>
    /// <param name="rate">Which share of the remaining way a second covers.</param>
    public static bool MovePosition(Vector3 position, ref Vector3 target, float rate, out Vector3 next)
    {
        if (MathUtils.Distance2D(position, target) < ARRIVED)
        {
            next = default;
            return true;
        }
        if (Navigation.Ray(position, target, out Vector3 edge))
        {
            target = edge;
        }
        next = Maths.Lerp(position, target, Time.Delta * rate);
        return false;
    }

    /// <summary>A place on the floor at a distance from the centre; the centre when there is none near it.</summary>
    /// <param name="angle">In degrees.</param>
    public static Vector3 GetValidPosition(Vector3 center, float radius, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle * Maths.DegToRad);
        return Navigation.Nearest(center + new Vector3(cos, 0f, sin) * radius, radius, out Vector3 found) ? found : center;
    }

    /// <summary>The place on the floor that is nearest to the centre; the centre when there is none within the radius.</summary>
    public static Vector3 GetValidPosition(Vector3 center, float radius) => Navigation.Nearest(center, radius, out Vector3 found) ? found : center;

    /// <summary>Where a leap at the target ends, a little farther away from it than the distance. Floors lie at height 0.</summary>
    public static Vector3 GetTeleportPos(Vector3 current, Vector3 target, float stopDistance)
    {
        Vector3 goal = target with { Y = 0f };
        return goal + Maths.Normalize(current with { Y = 0f } - goal) * (stopDistance + ARRIVED);
    }

    /// <summary>Turns a figure to a place, without tilting it.</summary>
    public static void LookAt(Transform transform, Vector3 target) =>
        transform.Rotation = Maths.Look((target - transform.Position) with { Y = 0f }, transform.Rotation);

    /// <summary>Shows an effect where the unit stands, turned as the unit is.</summary>
    public static void PlayEffect(Unit unit, string effectName) => unit.PlayEffect(effectName, unit.Transform.Position, unit.Transform.Euler);
}
