namespace Velmora.Engine;

/// <summary>Shows a flat picture in the world, as large as its object is scaled: skies, mist, painted distance.</summary>
public sealed class SheetRenderer : MeshRenderer
{
    public SheetRenderer() => (Mesh, CastsShadow) = (Mesh.Sheet, false);
}
