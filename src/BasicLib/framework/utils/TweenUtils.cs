namespace Velmora.BasicLib.Utils;

/// <summary>Single values on an eased way from one number to another.</summary>
public static class TweenUtils
{
    public enum TweenMethod
    {
        Linear,
        EaseIn,
        EaseOut,
        EaseInOut,
        BounceIn,
        BounceOut,
    }

    /// <summary>The value after this part of the way, from 0 to 1.</summary>
    public static float Sample(float from, float to, float factor, TweenMethod method)
    {
        float f = Maths.Clamp01(factor);
        return Maths.Lerp(from, to, method switch
        {
            TweenMethod.EaseIn => 1f - MathF.Sin((1f - f) * (MathF.PI / 2f)),
            TweenMethod.EaseOut => MathF.Sin(f * (MathF.PI / 2f)),
            TweenMethod.EaseInOut => f - MathF.Sin(f * MathF.Tau) / MathF.Tau,
            TweenMethod.BounceIn => BounceLogic(f),
            TweenMethod.BounceOut => 1f - BounceLogic(1f - f),
            _ => f,
        });
    }

    private static float BounceLogic(float val) => val switch
    {
        < 0.363636f => 7.5625f * val * val,
        < 0.727272f => 0.75f + 7.5625f * (val - 0.545454f) * (val - 0.545454f),
        < 0.90909f => 0.9375f + 7.5625f * (val - 0.818181f) * (val - 0.818181f),
        _ => 0.984375f + 7.5625f * (val - 0.9545454f) * (val - 0.9545454f),
    };
}
