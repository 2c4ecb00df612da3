using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Which shapes meet on the floor. Both halves of the game ask here, so they agree on who is hit.</summary>
public static class ShapeCollision
{
    public const float EPSILON = 0.00001f;

    /// <summary>Whether a circle touches a sector of a ring around the apex. Heights do not matter.</summary>
    public static bool CheckCricleInSector(Vector3 apex, Vector3 forward, Vector3 centre, float radius, HitRangeCylinder range)
    {
        float distance = MathUtils.Distance2D(apex, centre);
        if (distance >= range.iMaxRadius + radius || distance <= range.iMinRadius - radius)
        {
            return false;
        }
        float half = range.iAngle / 2f;
        Vector3 direction = Maths.Normalize(centre - apex) with { Y = 0f };
        float angle = Maths.Angle(forward with { Y = 0f }, direction);
        if (angle <= half)
        {
            return true;
        }
        // How far it is from the sector's edge, which begins at the apex and does not go on behind it.
        float gap = distance * MathF.Sin(MathF.Min(angle - half, 90f) * Maths.DegToRad);
        return radius != 0f && gap <= radius - range.iMinRadius;
    }

    public static bool CheckCricleInRectangle(Cricle2D target, Rectangle2D rect)
    {
        // A coarse look first. Its radius is a whole number, so small rectangles reach only what stands in their middle.
        if (!CheckPointToPointLessDist(target.pos, rect.pos, target.radius + (int)((rect.width + rect.height) * 0.5f)))
        {
            return false;
        }
        if (CheckPointInRectangle(target.pos, rect))
        {
            return true;
        }
        Vector2 h = rect.orient * (rect.height * 0.5f);
        Vector2 w = Across(rect) * (rect.width * 0.5f);
        Vector2 q1 = rect.pos - h - w;
        Vector2 q2 = rect.pos + h - w;
        Vector2 q3 = rect.pos + h + w;
        Vector2 q4 = rect.pos - h + w;
        return IsNearer(q1, q2, target) || IsNearer(q2, q3, target) || IsNearer(q3, q4, target) || IsNearer(q4, q1, target);
    }

    public static bool CheckCricleInCricle(Cricle2D a, Cricle2D b) => CheckPointToPointLessDist(a.pos, b.pos, a.radius + b.radius);

    public static bool CheckPointToPointLessDist(Vector2 a, Vector2 b, float distance) => Vector2.DistanceSquared(a, b) <= distance * distance;

    /// <summary>Whether the point lies in the rectangle or on its border.</summary>
    public static bool CheckPointInRectangle(Vector2 point, Rectangle2D rect)
    {
        Vector2 way = point - rect.pos;
        return MathF.Abs(Vector2.Dot(way, rect.orient)) <= rect.height / 2f && MathF.Abs(Vector2.Dot(way, Across(rect))) <= rect.width / 2f;
    }

    /// <summary>Whether the point's x and z lie in the rectangle or on its lower edges.</summary>
    public static bool CheckPointInRectangle(Vector3 point, Rect rect) => rect.Contains(new Vector2(point.X, point.Z));

    /// <summary>
    /// How far a point is from the line between a and b. The result says where the nearest point is: 0 the point is an end,
    /// -2 a, -1 b, 1 between them.
    /// </summary>
    public static int GetNearestDistance(Vector2 a, Vector2 b, Vector2 p, out float distance)
    {
        float la = Vector2.Distance(a, p);
        float lb = Vector2.Distance(b, p);
        float lab = Vector2.Distance(a, b);
        if (lb <= EPSILON || la <= EPSILON)
        {
            distance = 0f;
            return 0;
        }
        if (lab <= EPSILON)
        {
            distance = lb;
            return 1;
        }
        if (lb * lb >= la * la + lab * lab)
        {
            distance = la;
            return -2;
        }
        if (la * la >= lb * lb + lab * lab)
        {
            distance = lb;
            return -1;
        }
        // The triangle's height, from its area by its sides. For a point on the line rounding can bring that below 0.
        float s = (la + lb + lab) / 2f;
        distance = 2f * MathF.Sqrt(MathF.Max(0f, s * (s - la) * (s - lb) * (s - lab))) / lab;
        return 1;
    }

    /// <summary>Whether the point lies in the quadrangle, whose corners go anticlockwise.</summary>
    public static bool CheckInSideQuad2D(Vector2 p, Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        Cross2D(p - a, b - a) <= 0f && Cross2D(p - b, c - b) <= 0f && Cross2D(p - c, d - c) <= 0f && Cross2D(p - d, a - d) <= 0f;

    /// <summary>Whether the point lies in the triangle or on its edges.</summary>
    public static bool CheckPointTriangle2D(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        float side = Cross2D(p - a, b - a);
        return SameSign(side, Cross2D(p - b, c - b)) && SameSign(side, Cross2D(p - c, a - c));
    }

    public static float Cross2D(Vector2 u, Vector2 v) => u.X * v.Y - u.Y * v.X;

    public static bool SameSign(float a, float b) => a * b >= 0f;

    private static Vector2 Across(Rectangle2D rect) => new(-rect.orient.Y, rect.orient.X);

    private static bool IsNearer(Vector2 a, Vector2 b, Cricle2D target)
    {
        GetNearestDistance(a, b, target.pos, out float distance);
        return distance < target.radius;
    }
}
