using System.Globalization;
using System.Numerics;

namespace Velmora.BasicLib.Utils;

/// <summary>Distances, angles and numbers. The ground is the plane of x and z, and angles are degrees.</summary>
public static partial class MathUtils
{
    public static float Distance(Vector3 start, Vector3 end) => Vector3.Distance(start, end);

    public static float Distance2D(float x1, float y1, float x2, float y2) => MathF.Sqrt(Distance2D2(x1, y1, x2, y2));

    /// <summary>The distance on the ground, whatever the heights.</summary>
    public static float Distance2D(Vector3 start, Vector3 end) => Distance2D(start.X, start.Z, end.X, end.Z);

    /// <summary>The squared distance, which needs no root.</summary>
    public static float Distance2D2(float x1, float y1, float x2, float y2) => (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);

    public static float Distance2D2(Vector2 start, Vector2 end) => Vector2.DistanceSquared(start, end);

    /// <summary>The squared distance on the ground.</summary>
    public static float Distance2D2(Vector3 start, Vector3 end) => Distance2D2(start.X, start.Z, end.X, end.Z);

    public static float SqrMagnitude2D(float x1, float y1, float x2, float y2) => Distance2D2(x1, y1, x2, y2);

    public static bool Distance2DLessEqual(float x1, float y1, float x2, float y2, float distance) => Distance2D2(x1, y1, x2, y2) <= distance * distance;

    /// <summary>Whether two points are that close on the ground.</summary>
    public static bool Distance2DLessEqual(Vector3 start, Vector3 end, float distance) => Distance2D2(start, end) <= distance * distance;

    /// <summary>Whether a circle touches a square cell, which counts as the circle inside it.</summary>
    public static bool Cube2CirIntersect(float gridX, float gridZ, float halfSideLen, Vector3 cirPosition, float radius) =>
        Distance2D(gridX, gridZ, cirPosition.X, cirPosition.Z) < halfSideLen + radius;

    /// <summary>The direction in the plane of x and y, from -180 to 180.</summary>
    public static float GetAngle(Vector3 from, Vector3 to) => MathF.Atan2(to.Y - from.Y, to.X - from.X) * Maths.RadToDeg;

    /// <summary>The direction of a target on the ground: 0 toward +z, 90 toward +x.</summary>
    public static float GetServerDegree(Vector3 target, Vector3 position) => 90f - MathF.Atan2(target.Z - position.Z, target.X - position.X) * Maths.RadToDeg;

    /// <summary>Brings an angle that went at most one turn too far back between -180 and 180.</summary>
    public static float ClampAngle180(float angle) => angle > 180f ? angle - 360f : angle < -180f ? angle + 360f : angle;

    /// <summary>Brings an angle between -360 and 180.</summary>
    public static float ClampAngle(float angle)
    {
        float rest = angle % 360f;
        return rest > 180f ? rest - 360f : rest;
    }

    /// <summary>Brings an angle between 0 and 360.</summary>
    public static float Deg(float deg) => deg < 0f ? 360f - -deg % 360f : deg % 360f;

    /// <summary>Radians to degrees.</summary>
    public static float Rad2Deg(float rad) => rad / Maths.DegToRad;

    /// <summary>Degrees to radians, whatever the name says.</summary>
    public static float Rad3Deg(float angle) => angle * Maths.DegToRad;

    /// <summary>The upright rotation that looks from one point toward another.</summary>
    public static Quaternion LookRatation(Vector3 targetPos, Vector3 startPos) =>
        Maths.Look((targetPos - startPos) with { Y = 0f }, Quaternion.Identity);

    /// <summary>The number with so many decimal places; halves go to the even neighbour.</summary>
    public static float Round(float value, int digits)
    {
        float factor = MathF.Pow(10f, digits);
        return MathF.Round(value * factor) / factor;
    }

    /// <summary>A number below 100 with two digits, any other in the format.</summary>
    public static string GetIntTime(int iNum, string strFormat) =>
        string.Format(CultureInfo.InvariantCulture, iNum is >= 0 and <= 99 ? "{0:D2}" : strFormat, iNum);

    /// <summary>Packs four bytes into one number, the first one on top.</summary>
    public static uint SpellInt(sbyte byteA, sbyte byteB, sbyte byteC, sbyte byteD) =>
        (uint)(byte)byteA << 24 | (uint)(byte)byteB << 16 | (uint)(byte)byteC << 8 | (byte)byteD;

    public static uint SpellInt(ushort ushortA, ushort ushortB) => (uint)ushortA << 16 | ushortB;

    /// <summary>Takes a number apart into its four bytes, the top one first.</summary>
    public static void SplitByte(uint uCode, ref byte sCodeA, ref byte sCodeB, ref byte sCodeC, ref byte sCodeD) =>
        (sCodeA, sCodeB, sCodeC, sCodeD) = ((byte)(uCode >> 24), (byte)(uCode >> 16), (byte)(uCode >> 8), (byte)uCode);

    /// <inheritdoc cref="SplitByte(uint,ref byte,ref byte,ref byte,ref byte)"/>
    public static void SplitByte(uint uCode, ref sbyte sCodeA, ref sbyte sCodeB, ref sbyte sCodeC, ref sbyte sCodeD) =>
        (sCodeA, sCodeB, sCodeC, sCodeD) = ((sbyte)(uCode >> 24), (sbyte)(uCode >> 16), (sbyte)(uCode >> 8), (sbyte)uCode);

    public static void SplitShort(uint uCode, ref ushort sHighCode, ref ushort sLowCode) =>
        (sHighCode, sLowCode) = ((ushort)(uCode >> 16), (ushort)uCode);
}
