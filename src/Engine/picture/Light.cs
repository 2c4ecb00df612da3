namespace Velmora.Engine;

/// <summary>The sun of a scene: it shines everywhere along its object's forward axis. The first active one counts.</summary>
public sealed class Light : Component
{
    private static readonly List<Light> s_all = [];

    public Color Color { get; set; } = Color.Hex("#FFE2B8");

    public float Strength { get; set; } = 1.1f;

    public bool HasShadows { get; set; } = true;

    internal static Light? Current => s_all.Count > 0 ? s_all[0] : null;

    protected override void OnEnable() => s_all.Add(this);

    protected override void OnDisable() => s_all.Remove(this);
}
