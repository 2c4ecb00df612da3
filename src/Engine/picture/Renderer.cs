namespace Velmora.Engine;

/// <summary>Something of the world that cameras see while it is enabled and on one of their layers.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> s_all = [];

    [NotCopied]
    private int _place = -1;

    [NotCopied]
    private Material? _ownMaterial;

    /// <summary>The look, shared by all that were given the same one.</summary>
    public Material? Material { get; set; }

    /// <summary>The look for this renderer alone: the first call copies the one that it was given.</summary>
    public Material? OwnMaterial
    {
        get
        {
            if (Material != null && Material != _ownMaterial)
            {
                Material = _ownMaterial = Material.Copy();
            }
            return Material;
        }
    }

    /// <summary>Among see-through things the greater is drawn later, wherever it stands.</summary>
    public int SortingOrder { get; set; }

    /// <summary>On the user interface, the band of canvases among which the order counts; empty to lie right on the canvas below it.</summary>
    public string SortingLayer { get; set; } = "";

    public bool CastsShadow { get; set; } = true;

    /// <summary>Adds to the sight whatever a camera may see of this.</summary>
    internal abstract void Draw(Sight sight);

    internal static void DrawAll(Sight sight)
    {
        foreach (Renderer renderer in s_all)
        {
            if (sight.Shows(renderer.SceneObject.Layer))
            {
                renderer.Draw(sight);
            }
        }
    }

    /// <summary>Adds those of the user interface, each with the canvas that it stands on.</summary>
    internal static void FindOnCanvases(List<(Renderer Body, Canvas? Canvas)> found)
    {
        foreach (Renderer renderer in s_all)
        {
            if (renderer.SceneObject.Layer == Layers.UI && Canvases.IsShown(renderer.Transform, out Canvas? canvas))
            {
                found.Add((renderer, canvas));
            }
        }
    }

    protected override void OnEnable()
    {
        _place = s_all.Count;
        s_all.Add(this);
    }

    protected override void OnDisable()
    {
        Renderer last = s_all[^1];
        s_all[_place] = last;
        last._place = _place;
        s_all.RemoveAt(s_all.Count - 1);
        _place = -1;
    }
}
