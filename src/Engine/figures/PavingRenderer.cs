using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Shows one of several meshes, turned to one of four sides. Which one follows from where the object lies, so that squares
/// beside each other differ and a floor looks the same each time.
/// </summary>
public sealed class PavingRenderer : MeshRenderer
{
    [NotCopied]
    private int _version = -1;

    [NotCopied]
    private Quaternion _turn = Quaternion.Identity;

    /// <summary>The first half and the second half alternate like the fields of a chessboard.</summary>
    public Mesh[] Meshes
    {
        get;
        set => (field, _version) = (value, -1);
    } = [];

    /// <summary>From the middle of one square to the next.</summary>
    public float Spacing { get; set; } = 6f;

    private protected override Matrix4x4 Place => Matrix4x4.CreateFromQuaternion(_turn) * base.Place;

    internal override void Draw(Sight sight)
    {
        if (Transform.Version != _version && Meshes.Length > 0)
        {
            _version = Transform.Version;
            Vector3 place = Transform.Position / Spacing;
            (int column, int row) = ((int)MathF.Round(place.X), (int)MathF.Round(place.Z));
            uint chance = (uint)(column * 73856093 ^ row * 19349663);
            chance ^= chance >> 13;
            int half = (Meshes.Length + 1) / 2, first = (column + row & 1) * half;
            Mesh = Meshes[(first + (int)(chance % (uint)Math.Max(Math.Min(half, Meshes.Length - first), 1))) % Meshes.Length];
            _turn = Maths.Euler(0f, chance / 7 % 4 * 90f, 0f);
        }
        base.Draw(sight);
    }
}
