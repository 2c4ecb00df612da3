namespace Velmora.Engine;

/// <summary>A scene as it is packaged. Its objects are made anew each time that it begins.</summary>
public sealed class SceneAsset : EngineObject
{
    private readonly Element _root;

    private SceneAsset(Element root) => _root = root;

    /// <summary>An XML file holds a template, or a scene when its outermost element says so.</summary>
    internal static EngineObject ReadXml(AssetFile file)
    {
        Element root = Element.Read(file);
        return root.Name == "Scene" ? new SceneAsset(root) : TemplateBuilder.Build(root);
    }

    /// <summary>New objects of the scene, outside any scene yet, below one that only holds them.</summary>
    internal SceneObject MakeObjects() => TemplateBuilder.Build(_root);
}
