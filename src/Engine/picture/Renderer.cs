namespace Velmora.Engine;

/// <summary>Something of the world that cameras see while it is enabled and on one of their layers.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> s_all = [];

    [NotCopied]
    private int _place = -1;

    [NotCopied]
    private bool _ownsMaterial;

    /// <summary>The look, shared by all that were given the same one.</summary>
    public Material? Material { get; set; }

    /// <summary>The look for this renderer alone: the first call copies the shared one.</summary>
    public Material? OwnMaterial
    {
        get
        {
            if (!_ownsMaterial && Material != null)
            {
                Material = Material.Copy();
                _ownsMaterial = true;
            }
            return Material;
        }
    }

    /// <summary>Among see-through things the greater is drawn later, wherever it stands.</summary>
    public int SortingOrder { get; set; }

    public bool CastsShadow { get; set; } = true;

    /// <summary>Adds to the sight whatever a camera may see of this.</summary>
    internal abstract void Draw(Sight sight);

    internal static void DrawAll(Sight sight)
    {
        foreach (Renderer renderer in s_all)
        {
            int layer = renderer.SceneObject.Layer;
            if (sight.Shows(layer) && (layer != Layers.UI || !renderer.IsPutAway()))
            {
                renderer.Draw(sight);
            }
        }
    }

    /// <summary>Whether it stands on a panel that was taken off the screen.</summary>
    private bool IsPutAway()
    {
        for (Transform? above = Transform.Parent; above != null; above = above.Parent)
        {
            if (above.SceneObject.Layer == Layers.HideUI)
            {
                return true;
            }
        }
        return false;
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
