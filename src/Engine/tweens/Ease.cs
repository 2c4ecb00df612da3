namespace Velmora.Engine;

/// <summary>How a tween spreads its way over its time. The numbers are stored in content, so they stay.</summary>
public enum Ease
{
    /// <summary>Takes the ordinary one, <see cref="OutQuad"/>.</summary>
    Unset,
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,

    /// <summary>To the end, back and to the end again, each way in a third of the time.</summary>
    Flash,
    InFlash, OutFlash, InOutFlash,
}

internal static class EaseCurves
{
    /// <summary>How much of the way is done at this part of the time, both from 0 to 1. Some eases swing beyond.</summary>
    public static float At(Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        >= Ease.InSine and <= Ease.InOutBounce => Standard((int)ease - (int)Ease.InSine, t),
        Ease.Flash => Swing(t),
        Ease.InFlash => Swing(At(Ease.InQuad, t)),
        Ease.OutFlash => Swing(At(Ease.OutQuad, t)),
        Ease.InOutFlash => Swing(At(Ease.InOutQuad, t)),
        _ => At(Ease.OutQuad, t),
    };

    // Each family is told by its way in; out is the same backwards, in-out is both at half size.
    private static float Standard(int index, float t)
    {
        int family = index / 3;
        return (index % 3) switch
        {
            0 => In(family, t, isHalf: false),
            1 => 1f - In(family, 1f - t, isHalf: false),
            _ => t < 0.5f ? In(family, 2f * t, isHalf: true) / 2f : 1f - In(family, 2f - 2f * t, isHalf: true) / 2f,
        };
    }

    private static float In(int family, float t, bool isHalf) => family switch
    {
        0 => 1f - MathF.Cos(t * MathF.PI / 2f),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0f ? 0f : MathF.Pow(2f, 10f * (t - 1f)),
        6 => 1f - MathF.Sqrt(MathF.Max(1f - t * t, 0f)),
        7 => Elastic(t, period: isHalf ? 0.45f : 0.3f),
        8 => Back(t, overshoot: isHalf ? 2.5949095f : 1.70158f),
        _ => 1f - Bounce(1f - t),
    };

    private static float Elastic(float t, float period) =>
        t is <= 0f or >= 1f ? t : -MathF.Pow(2f, 10f * (t - 1f)) * MathF.Sin((t - 1f - period / 4f) * MathF.Tau / period);

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1f) * t - overshoot);

    private static float Bounce(float t)
    {
        (float middle, float floor) = t switch
        {
            < 1f / 2.75f => (0f, 0f),
            < 2f / 2.75f => (1.5f / 2.75f, 0.75f),
            < 2.5f / 2.75f => (2.25f / 2.75f, 0.9375f),
            _ => (2.625f / 2.75f, 0.984375f),
        };
        return 7.5625f * (t - middle) * (t - middle) + floor;
    }

    private static float Swing(float t)
    {
        float way = 3f * t % 2f;
        return way <= 1f ? way : 2f - way;
    }
}
