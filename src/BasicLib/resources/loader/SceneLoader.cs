using System.Collections;

namespace Velmora.BasicLib.Loader;

/// <summary>Puts another scene in the place of the current one.</summary>
public class SceneLoader : BaseLoader
{
    public override object? data => m_async;

    public override void Start() => CoroutineMgr.Ins.StartRoutine(LoadScene(assetPath));

    /// <summary>Runs to its end even when the loader is stopped: a scene on its way comes unless a later one is quicker, and its bundle must be closed.</summary>
    private IEnumerator LoadScene(string scene)
    {
        SceneChange? change = AssetSystem.Ins.LoadScene(scene);
        if (change is null)
        {
            DispatchError();
            yield break;
        }
        m_async = change;
        UpdateManager.Ins.Add(this);
        yield return change;
        yield return null;
        AssetSystem.Ins.UnloadScene(scene);
        if (m_async != change)
        {
            yield break;
        }
        UpdateManager.Ins.Remove(this);
        if (change.HasBegun)
        {
            DispatchComplete();
        }
        else
        {
            DispatchError();
        }
    }
}
