namespace Velmora.Engine;

/// <summary>How strongly bright things bleed into their surroundings, and how dark the corners are; 0 is not at all.</summary>
public record struct Finish(float Glow, float Vignette);

/// <summary>Treats the finished picture of the camera on the same object: bright things bleed into what is around them, and the corners darken.</summary>
public sealed class PostProcessing : Component
{
    public float Glow { get; set; } = 1f;

    public float Vignette { get; set; } = 0.35f;
}
