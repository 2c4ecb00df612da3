namespace Velmora.Engine;

/// <summary>A scene as it is packaged. Its objects are made anew each time that it begins.</summary>
public sealed class SceneAsset : EngineObject
{
    private readonly Element _root;

    internal SceneAsset(Element root) => _root = root;

    /// <summary>New objects of the scene, outside any scene yet, below one that only holds them.</summary>
    internal SceneObject MakeObjects() => TemplateBuilder.Build(_root);
}
