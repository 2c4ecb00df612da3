using Velmora.BasicLib.Pool;

namespace Velmora.Gallery.Proving;

/// <summary>Is in the world only while it is out of its pool.</summary>
internal abstract class Pooled : ObjectWarp
{
    public override void Allocate() => SceneObject.SetActive(true);

    public override void Recycle() => SceneObject.SetActive(false);
}
