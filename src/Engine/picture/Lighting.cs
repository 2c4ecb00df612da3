using System.Numerics;

namespace Velmora.Engine;

/// <summary>The light in which a camera sees the scene, gathered from its <see cref="Light"/> and <see cref="Atmosphere"/>.</summary>
public record struct Lighting
{
    /// <summary>Points from the scene to the light; its length is 1.</summary>
    public Vector3 ToLight { get; set; }

    /// <summary>The colour of the light times its strength.</summary>
    public Color Light { get; set; }

    /// <summary>What shines from above where the light does not reach.</summary>
    public Color Sky { get; set; }

    /// <summary>What the floor throws back from below.</summary>
    public Color Ground { get; set; }

    public Color Fog { get; set; }

    /// <summary>At this distance from the camera the fog begins.</summary>
    public float FogStart { get; set; }

    /// <summary>From this distance on nothing but fog is seen.</summary>
    public float FogEnd { get; set; }

    public bool HasShadows { get; set; }

    /// <summary>From the world to the shadow picture, which reaches from 0 to 1 in each direction.</summary>
    public Matrix4x4 WorldToShadow { get; set; }

    /// <summary>Even light without shadows or fog, in which things show their own colours.</summary>
    internal static Lighting Plain { get; } = new()
    {
        ToLight = Vector3.Normalize(new Vector3(-1f, 2f, -2f)),
        Light = new Color(0.85f, 0.85f, 0.85f),
        Sky = new Color(0.78f, 0.78f, 0.78f),
        Ground = new Color(0.68f, 0.68f, 0.68f),
        FogStart = float.MaxValue / 2f,
        FogEnd = float.MaxValue,
    };

    /// <summary>The light of the scene where a camera looks.</summary>
    internal static Lighting Around(Camera camera)
    {
        Atmosphere air = Atmosphere.Current;
        Lighting lighting = new()
        {
            ToLight = Vector3.UnitY,
            Sky = air.Sky,
            Ground = air.Ground,
            Fog = air.Fog,
            FogStart = air.FogStart,
            FogEnd = air.FogEnd,
        };
        Light? light = Engine.Light.Current;
        if (light != null)
        {
            lighting.ToLight = -light.Transform.Forward;
            lighting.Light = light.Color * new Color(light.Strength, light.Strength, light.Strength);
            lighting.HasShadows = light.HasShadows;
            if (light.HasShadows)
            {
                lighting.WorldToShadow = camera.Shadows.Cover(camera, light.Transform.Rotation);
            }
        }
        return lighting;
    }
}
