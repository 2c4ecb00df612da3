namespace GameLogic.UI;

/// <summary>Sorts the bodies and effects on a panel among its canvases.</summary>
public class MeshDeep : Component
{
    public int sortingOrder = 3000;

    private string strLayer = "";
    private readonly List<Renderer> renderers = [];

    /// <summary>The sorting layer of all that is drawn below this object; a new one counts at once.</summary>
    public string Layer
    {
        get => strLayer;
        set
        {
            if (strLayer != value)
            {
                strLayer = value;
                SetMeshDeep();
            }
        }
    }

    /// <summary>Finds what is drawn here and sorts it.</summary>
    public void Execute()
    {
        renderers.Clear();
        SceneObject.GetComponentsInChildren(renderers);
        SetMeshDeep();
    }

    public void SetMeshDeep()
    {
        foreach (Renderer renderer in renderers)
        {
            (renderer.SortingLayer, renderer.SortingOrder) = (Layer, sortingOrder);
        }
    }

    /// <summary>The last place in the order of drawing that any of the materials takes; 0 when nothing is drawn here.</summary>
    public int GetCurrentRendererQueue()
    {
        int last = 0;
        foreach (Renderer renderer in renderers)
        {
            last = renderer.Material == null ? last : Math.Max(last, renderer.Material.DrawOrder);
        }
        return last;
    }

    protected override void Start() => Execute();
}
