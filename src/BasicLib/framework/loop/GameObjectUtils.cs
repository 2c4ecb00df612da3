namespace Velmora.BasicLib.Utils;

public static class GameObjectUtils
{
    /// <summary>
    /// The object at a path of names joined by "/", from the root or from the loaded scenes; null when there is none.
    /// Building makes what is missing; a top object made so can be kept across scene changes.
    /// </summary>
    public static SceneObject? FindGameObject(SceneObject? root, string? path, bool build, bool dontDestroy) =>
        string.IsNullOrEmpty(path) ? null : FindGameObject(root, path.Split('/'), 0, build, dontDestroy);

    public static SceneObject? FindGameObject(SceneObject? root, string[] subPath, int index, bool build, bool dontDestroy)
    {
        string name = subPath[index];
        SceneObject? found = root == null ? SceneObject.Find(name) : root.FindChild(name);
        if (found == null && build)
        {
            found = new SceneObject(name);
            if (root != null)
            {
                found.Transform.SetParent(root.Transform, keepWorld: false);
            }
            else if (dontDestroy)
            {
                EngineObject.KeepAcrossScenes(found);
            }
        }
        return found == null || index + 1 == subPath.Length ? found : FindGameObject(found, subPath, index + 1, build, dontDestroy);
    }

    /// <summary>Puts the object and all below it on a layer.</summary>
    public static void SetLayer(SceneObject go, int layer)
    {
        go.Layer = layer;
        for (int i = 0; i < go.Transform.ChildCount; i++)
        {
            SetLayer(go.Transform.GetChild(i).SceneObject, layer);
        }
    }

    public static void SetLayer(SceneObject go, string strLayer) => SetLayer(go, Layers.Number(strLayer));

    /// <summary>Lets everything that is seen of the object and of all below it stand in a band of the canvases.</summary>
    public static void SetSortLayer(SceneObject? go, string strLayer)
    {
        if (go == null)
        {
            return;
        }
        foreach (Renderer renderer in go.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            renderer.SortingLayer = strLayer;
        }
    }
}
