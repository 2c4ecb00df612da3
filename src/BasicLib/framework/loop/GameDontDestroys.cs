namespace Velmora.BasicLib.Manager;

/// <summary>Keeps objects across scene changes and can destroy them all at once.</summary>
public class GameDontDestroys
{
    private readonly List<EngineObject> m_dontdestroyObjects = [];

    public static GameDontDestroys Instance { get; } = new();

    public void DontDestroyOnLoad(EngineObject obj)
    {
        EngineObject.KeepAcrossScenes(obj);
        m_dontdestroyObjects.RemoveAll(static known => known == null);
        m_dontdestroyObjects.Add(obj);
    }

    public void DestroyAll()
    {
        foreach (EngineObject obj in m_dontdestroyObjects)
        {
            EngineObject.Destroy(obj);
        }
        m_dontdestroyObjects.Clear();
    }
}
