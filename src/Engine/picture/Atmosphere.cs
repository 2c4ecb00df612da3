namespace Velmora.Engine;

/// <summary>What fills a scene besides its <see cref="Light"/>. Without one, scenes stand in the teal dusk of these values.</summary>
public sealed class Atmosphere : Component
{
    private static readonly List<Atmosphere> s_all = [];
    private static readonly Atmosphere s_dusk = new();

    /// <summary>What shines from above into the shade.</summary>
    public Color Sky { get; set; } = Color.Hex("#66829F");

    /// <summary>What the floor throws back from below.</summary>
    public Color Ground { get; set; } = Color.Hex("#6B5138");

    public Color Fog { get; set; } = Color.Hex("#0E2A33");

    /// <summary>At this distance from the camera the fog begins.</summary>
    public float FogStart { get; set; } = 30f;

    /// <summary>From this distance on nothing but fog is seen.</summary>
    public float FogEnd { get; set; } = 70f;

    internal static Atmosphere Current => s_all.Count > 0 ? s_all[0] : s_dusk;

    protected override void OnEnable() => s_all.Add(this);

    protected override void OnDisable() => s_all.Remove(this);
}
