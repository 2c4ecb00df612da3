using System.Numerics;

namespace Velmora.Engine;

/// <summary>How entities are seen. All that share one look are drawn together.</summary>
public sealed class Look(Mesh mesh, Material material, int layer)
{
    public Mesh Mesh { get; } = mesh;

    public Material Material { get; } = material;

    public int Layer { get; } = layer;

    /// <summary>Where the mesh stands, seen from the entity; null for right there.</summary>
    public Matrix4x4? Offset { get; init; }

    internal InstancedRenderer? Renderer { get; set; }
}

/// <summary>Shows every entity that has a <see cref="Look"/>, when all others have done their part of the frame.</summary>
internal sealed class LookSystem : EntitySystem
{
    /// <summary>What is smaller is not seen.</summary>
    private const float Smallest = 0.02f;

    private readonly List<Look> _shown = [];
    private readonly Stack<InstancedRenderer> _idle = new();

    public override void Update(float seconds)
    {
        foreach (Look look in _shown)
        {
            look.Renderer!.Instances.Clear();
        }
        Column<Placement> places = World.All<Placement>();
        Column<Look> looks = World.All<Look>();
        foreach (Entity entity in World.With<Placement, Look>())
        {
            ref readonly Placement place = ref places[entity];
            if (place.Scale < Smallest)
            {
                continue;
            }
            Look look = looks[entity];
            Matrix4x4 world = Matrix4x4.CreateScale(place.Scale) * Matrix4x4.CreateFromQuaternion(place.Rotation);
            world.Translation = place.Position;
            RendererOf(look).Instances.Add(new MeshInstance(look.Offset is { } offset ? offset * world : world, Color.White));
        }
        for (int i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].Renderer!.Instances.Count == 0)
            {
                _idle.Push(_shown[i].Renderer!);
                _shown[i].Renderer = null;
                _shown.RemoveAt(i);
            }
        }
    }

    private InstancedRenderer RendererOf(Look look)
    {
        // A change of the scene may have taken the renderer along.
        if (look.Renderer == null)
        {
            if (!_idle.TryPop(out InstancedRenderer? renderer) || renderer == null)
            {
                renderer = new SceneObject(World.Name).AddComponent<InstancedRenderer>();
            }
            (renderer.Mesh, renderer.Material, renderer.SceneObject.Layer) = (look.Mesh, look.Material, look.Layer);
            look.Renderer = renderer;
            if (!_shown.Contains(look))
            {
                _shown.Add(look);
            }
        }
        return look.Renderer;
    }

    public void Clear()
    {
        foreach (InstancedRenderer renderer in _shown.Select(static look => look.Renderer!).Concat(_idle))
        {
            EngineObject.Destroy(renderer.SceneObject);
        }
        _shown.Clear();
        _idle.Clear();
    }
}
