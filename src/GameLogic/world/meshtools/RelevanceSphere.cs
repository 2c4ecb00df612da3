using System.Numerics;

namespace GameLogic.MeshTools;

/// <summary>A ball of width 1, moved, turned and stretched, in which vertices count more or less.</summary>
public class RelevanceSphere
{
    /// <summary>Whether a tool shows its settings.</summary>
    public bool Expanded { get; set; }

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Added to what a vertex inside costs.</summary>
    public float Relevance { get; set; }
}
