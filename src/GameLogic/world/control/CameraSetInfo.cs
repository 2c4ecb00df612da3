using System.Numerics;

namespace GameLogic.Client;

/// <summary>A way to look at the hero.</summary>
public class CameraSetInfo
{
    /// <summary>The preset's number. The variable itself, not its value, tells presets apart.</summary>
    public SharedInt index { get; set; } = 0;

    public Vector3 distance { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3 rotate { get; set; }
}
