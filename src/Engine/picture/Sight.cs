using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Gathers what one camera sees of the world, and puts it in the order in which it is drawn with the fewest calls.</summary>
internal sealed class Sight
{
    private const float FarthestShadow = 30f;

    private readonly List<MeshInstance> _instances = [];
    private readonly List<Item> _items = [];
    private ulong[] _keys = new ulong[256];
    private int[] _order = new int[256];
    private Frustum _frustum;
    private Matrix4x4 _worldToCamera;
    private Vector3 _shadowDirection;
    private Vector3 _eye;
    private bool _isParallel;
    private int _mask;

    private record struct Item(Mesh Mesh, Material Material, int First, int Count, bool CastsShadow);

    /// <summary>Where the joints of posed figures go.</summary>
    public List<Matrix4x4> Joints { get; private set; } = null!;

    /// <summary>The camera's own axes, for things that always face it.</summary>
    public Quaternion Rotation { get; private set; }

    public void Begin(DrawList list, View view, int mask)
    {
        (_mask, _worldToCamera, Joints) = (mask, view.WorldToCamera, list.Joints);
        _frustum = new Frustum(view.WorldToCamera * view.Projection);
        _shadowDirection = view.Lighting is { HasShadows: true, ToLight.Y: > 0.1f } ? -view.Lighting.ToLight / view.Lighting.ToLight.Y : Vector3.Zero;
        Rotation = Quaternion.Conjugate(Quaternion.CreateFromRotationMatrix(view.WorldToCamera));
        _eye = Vector3.Transform(-view.WorldToCamera.Translation, Rotation);
        _isParallel = view.Projection.M44 != 0f;
        _instances.Clear();
        _items.Clear();
    }

    public bool Shows(int layer) => (_mask & (1 << layer)) != 0;

    /// <summary>Whether anything of a ball, or its shadow on the floor, may be in the picture.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        float height = Math.Clamp(center.Y + radius, 0f, FarthestShadow);
        return _frustum.Sees(center, center + _shadowDirection * height, radius);
    }

    /// <summary>Moves a place toward the eye and gives the scale at which a thing there looks as large as before.</summary>
    public float Approach(ref Vector3 place, float distance)
    {
        if (_isParallel)
        {
            place -= Vector3.Transform(Vector3.UnitZ, Rotation) * distance;
            return 1f;
        }
        float share = MathF.Min(distance / MathF.Max(Vector3.Distance(place, _eye), 1e-3f), 0.5f);
        place = Vector3.Lerp(place, _eye, share);
        return 1f - share;
    }

    public void Add(Renderer renderer, Mesh mesh, in MeshInstance instance) => Add(renderer, mesh, new ReadOnlySpan<MeshInstance>(in instance));

    public void Add(Renderer renderer, Mesh mesh, ReadOnlySpan<MeshInstance> instances)
    {
        Material? material = renderer.Material;
        if (material == null || instances.IsEmpty)
        {
            return;
        }
        int index = _items.Count;
        if (index == _keys.Length)
        {
            Array.Resize(ref _keys, index * 2);
            Array.Resize(ref _order, index * 2);
        }
        _keys[index] = material.IsSeeThrough
            ? SeeThroughKey(renderer.SortingOrder, material.DrawOrder, instances[0].World.Translation)
            : SolidKey(material, mesh);
        _order[index] = index;
        _items.Add(new Item(mesh, material, _instances.Count, instances.Length, renderer.CastsShadow && !material.IsSeeThrough));
        _instances.AddRange(instances);
    }

    /// <summary>Writes all that was added to the view.</summary>
    public void End(DrawList list, View view)
    {
        Array.Sort(_keys, _order, 0, _items.Count);
        Span<MeshInstance> found = CollectionsMarshal.AsSpan(_instances);
        Span<Item> items = CollectionsMarshal.AsSpan(_items);
        Item last = default;
        foreach (int index in _order.AsSpan(0, items.Length))
        {
            ref Item item = ref items[index];
            if (ReferenceEquals(item.Mesh, last.Mesh) && ReferenceEquals(item.Material, last.Material) && item.CastsShadow == last.CastsShadow)
            {
                MeshDraw draw = view.Meshes[^1];
                view.Meshes[^1] = draw with { InstanceCount = draw.InstanceCount + item.Count };
            }
            else
            {
                view.Meshes.Add(new MeshDraw(item.Mesh, item.Material, list.Instances.Count, item.Count, item.CastsShadow));
                last = item;
            }
            list.Instances.AddRange(found.Slice(item.First, item.Count));
        }
    }

    // Sorted by hash code, so that equal things are neighbours; a collision only costs one more draw call.
    private static ulong SolidKey(Material material, Mesh mesh) =>
        ((ulong)material.DrawOrder << 48) | ((ulong)(material.GetHashCode() & 0xFFFFFF) << 24) | (uint)(mesh.GetHashCode() & 0xFFFFFF);

    // The bits of a positive float sort like the float itself; inverted, the farthest comes first.
    private ulong SeeThroughKey(int sortingOrder, int drawOrder, Vector3 place)
    {
        float distance = MathF.Max(Vector3.Transform(place, _worldToCamera).Z, 0f);
        int order = Math.Clamp(sortingOrder, short.MinValue, short.MaxValue) - short.MinValue;
        return ((ulong)drawOrder << 48) | ((ulong)order << 32) | ~BitConverter.SingleToUInt32Bits(distance);
    }
}
