namespace Velmora.Engine;

/// <summary>How scrolled content moves along one axis.</summary>
internal static class ScrollMotion
{
    /// <summary>How far content was moved beyond the end of its view; 0 while it covers the view. Content that does not fill the view rests at the side of its pivot.</summary>
    public static float Beyond(float start, float length, float viewStart, float viewLength, float pivot)
    {
        float spare = MathF.Max(viewLength - length, 0f);
        float before = start - spare * pivot - viewStart, after = before + length + spare - viewLength;
        return before > 0.01f ? before : after < -0.01f ? after : 0f;
    }

    /// <summary>Rubber band: how far content follows a drag beyond its end, less and less and never by a whole view.</summary>
    public static float Yield(float beyond, float viewLength) =>
        viewLength <= 0f ? 0f : MathF.CopySign(1f - 1f / (MathF.Abs(beyond) * 0.55f / viewLength + 1f), beyond) * viewLength;

    /// <summary>The move back from beyond an end: a critically damped spring.</summary>
    public static float Return(float beyond, ref float speed, float elasticity, float seconds)
    {
        if (elasticity <= 0f)
        {
            speed = 0f;
            return -beyond;
        }
        float stiffness = 2f / elasticity, fade = MathF.Exp(-stiffness * seconds), pull = (speed + stiffness * beyond) * seconds;
        speed = (speed - stiffness * pull) * fade;
        return (beyond + pull) * fade - beyond;
    }
}
