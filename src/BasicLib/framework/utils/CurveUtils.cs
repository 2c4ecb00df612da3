using System.Numerics;

namespace Velmora.BasicLib.Utils;

/// <summary>Points of plane curves. The last parameters say where on the curve; angles are radians.</summary>
public static class CurveUtils
{
    public static Vector2 B_SplineCurve(float x1, float y1, float x2, float y2, float x3, float y3, float t) =>
        new(B_SplineCurveX(x1, y1, x2, y2, x3, y3, t), B_SplineCurveY(x1, y1, x2, y2, x3, y3, t));

    public static float B_SplineCurveX(float x1, float y1, float x2, float y2, float x3, float y3, float t) => Quadratic(x1, x2, x3, t);

    public static float B_SplineCurveY(float x1, float y1, float x2, float y2, float x3, float y3, float t) => Quadratic(y1, y2, y3, t);

    public static Vector2 BezierCurve(float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4, float t) =>
        new(BezierCurveX(x1, y1, x2, y2, x3, y3, x4, y4, t), BezierCurveY(x1, y1, x2, y2, x3, y3, x4, y4, t));

    public static float BezierCurveX(float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4, float t) => Cubic(x1, x2, x3, x4, t);

    public static float BezierCurveY(float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4, float t) => Cubic(y1, y2, y3, y4, t);

    public static Vector2 HyperbolicSpiral(float a, float theta) => new(HyperbolicSpiralX(a, theta), HyperbolicSpiralY(a, theta));

    public static float HyperbolicSpiralX(float a, float theta) => a * MathF.Cos(theta) / theta;

    public static float HyperbolicSpiralY(float a, float theta) => a * MathF.Sin(theta) / theta;

    public static Vector2 FoliumOfDescartes(float a, float theta) => new(FoliumOfDescartesX(a, theta), FoliumOfDescartesY(a, theta));

    public static float FoliumOfDescartesX(float a, float theta) => theta * theta * theta + 3f * a * theta;

    public static float FoliumOfDescartesY(float a, float theta) => theta * theta * theta + 3f * a * theta * theta;

    public static Vector2 Hyperbola(float a, float b, float theta) => new(HyperbolaX(a, b, theta), HyperbolaY(a, b, theta));

    public static float HyperbolaX(float a, float b, float theta) => a * (float)Math.Cosh(theta);

    public static float HyperbolaY(float a, float b, float theta) => b * (float)Math.Sinh(theta);

    public static Vector2 Ellipse(float a, float b, float theta) => new(EllipseX(a, b, theta), EllipseY(a, b, theta));

    public static float EllipseX(float a, float b, float theta) => a * MathF.Cos(theta);

    public static float EllipseY(float a, float b, float theta) => b * MathF.Sin(theta);

    public static Vector2 InvoluteOfCircle(float a, float theta) => new(InvoluteOfCircleX(a, theta), InvoluteOfCircleY(a, theta));

    public static float InvoluteOfCircleX(float a, float theta) => a * (MathF.Cos(theta) + theta * MathF.Sin(theta));

    public static float InvoluteOfCircleY(float a, float theta) => a * (MathF.Sin(theta) - theta * MathF.Cos(theta));

    public static Vector2 Strophoid(float a, float theta) => new(StrophoidX(a, theta), StrophoidY(a, theta));

    public static float StrophoidX(float a, float theta) => a * (theta * theta - 1f) / (theta * theta + 1f);

    public static float StrophoidY(float a, float theta) => a * theta * (theta * theta - 1f) / (theta * theta + 1f);

    public static Vector2 Conchoid(float a, float l, float theta) => new(ConchoidX(a, l, theta), ConchoidY(a, l, theta));

    public static float ConchoidX(float a, float l, float theta) => a + l * MathF.Cos(theta);

    public static float ConchoidY(float a, float l, float theta) => a * MathF.Tan(theta) + l * MathF.Sin(theta);

    public static Vector2 Cissoid(float a, float theta) => new(CissoidX(a, theta), CissoidY(a, theta));

    public static float CissoidX(float a, float theta) => theta * theta + a * theta * theta;

    public static float CissoidY(float a, float theta) => a * theta * theta * theta + theta * theta;

    public static Vector2 LissajousCurve(float A, float B, float a, float b, float delta, float theta) => new(LissajousCurveX(A, B, a, b, delta, theta), LissajousCurveY(A, B, a, b, delta, theta));

    public static float LissajousCurveX(float A, float B, float a, float b, float delta, float theta) => A * MathF.Cos(a * theta);

    public static float LissajousCurveY(float A, float B, float a, float b, float delta, float theta) => B * MathF.Sin(b * theta + delta);

    public static Vector2 Trochoid(float rm, float theta, float rd) => new(TrochoidX(rm, theta, rd), TrochoidY(rm, theta, rd));

    public static float TrochoidX(float rm, float theta, float rd) => rm * theta - rd * MathF.Sin(theta);

    public static float TrochoidY(float rm, float theta, float rd) => rm - rd * MathF.Cos(theta);

    public static Vector2 Epitrocoid(float rc, float rm, float theta, float rd) => new(EpitrocoidX(rc, rm, theta, rd), EpitrocoidY(rc, rm, theta, rd));

    public static float EpitrocoidX(float rc, float rm, float theta, float rd) => (rc + rm) * MathF.Cos(theta) - rd * MathF.Cos((rc + rm) * theta / rm);

    public static float EpitrocoidY(float rc, float rm, float theta, float rd) => (rc + rm) * MathF.Sin(theta) - rd * MathF.Sin((rc + rm) * theta / rm);

    public static Vector2 Hypetrocoid(float rc, float rm, float theta, float rd) => new(HypetrocoidX(rc, rm, theta, rd), HypetrocoidY(rc, rm, theta, rd));

    public static float HypetrocoidX(float rc, float rm, float theta, float rd) => (rc - rm) * MathF.Cos(theta) + rd * MathF.Cos((rc - rm) * theta / rm);

    public static float HypetrocoidY(float rc, float rm, float theta, float rd) => (rc - rm) * MathF.Sin(theta) - rd * MathF.Sin((rc - rm) * theta / rm);

    public static Vector2 Cycloid(float rm, float theta) => new(CycloidX(rm, theta), CycloidY(rm, theta));

    public static float CycloidX(float rm, float theta) => rm * (theta - MathF.Sin(theta));

    public static float CycloidY(float rm, float theta) => rm * (1f - MathF.Cos(theta));

    public static Vector2 Epicycloid(float rc, float rm, float theta) => new(EpicycloidX(rc, rm, theta), EpicycloidY(rc, rm, theta));

    public static float EpicycloidX(float rc, float rm, float theta) => (rc + rm) * MathF.Cos(theta) - rm * MathF.Cos((rc + rm) * theta / rm);

    public static float EpicycloidY(float rc, float rm, float theta) => (rc + rm) * MathF.Sin(theta) - rm * MathF.Sin((rc + rm) * theta / rm);

    public static Vector2 Hypocycloid(float rc, float rm, float theta) => new(HypocycloidX(rc, rm, theta), HypocycloidY(rc, rm, theta));

    public static float HypocycloidX(float rc, float rm, float theta) => (rc - rm) * MathF.Cos(theta) + rm * MathF.Cos((rc - rm) * theta / rm);

    public static float HypocycloidY(float rc, float rm, float theta) => (rc - rm) * MathF.Sin(theta) - rm * MathF.Sin((rc - rm) * theta / rm);

    private static float Quadratic(float p1, float p2, float p3, float t)
    {
        float s = 1f - t;
        return s * s * p1 + 2f * t * s * p2 + t * t * p3;
    }

    private static float Cubic(float p1, float p2, float p3, float p4, float t)
    {
        float s = 1f - t;
        return s * s * s * p1 + 3f * s * s * t * p2 + 3f * t * t * s * p3 + t * t * t * p4;
    }
}
