namespace Launch;

/// <summary>Keeps its object when the scene changes.</summary>
public class DontDestroy : Component
{
    protected override void Start() => GameDontDestroys.Instance.DontDestroyOnLoad(SceneObject);
}
