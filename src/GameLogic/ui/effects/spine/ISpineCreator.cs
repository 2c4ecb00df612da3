namespace GameLogic.UI;

/// <summary>Supplies a puppet and its look by their keys.</summary>
public delegate SpineData? CreatSpineDataHandler(string assetPath, string matPath);

/// <summary>Supplies the object that is to show the puppet with this key.</summary>
public delegate SceneObject? CreatSpineGameObjectHandler(string assetPath);

/// <summary>Makes flat figures and lets them move. Scripts use it; they say where objects and puppets come from.</summary>
public interface ISpineCreator
{
    void Init(CreatSpineDataHandler creatSpine, CreatSpineGameObjectHandler creatObject);

    /// <summary>A new figure that plays a movement; without a puppet it shows nothing yet.</summary>
    Component? CreatSpine(string assetPath, string matPath, string animationName, bool loop);

    /// <summary>Gives a figure another puppet. The old keys are not needed.</summary>
    bool ChangeDataAsset(Component? component, string OldassetPath, string OldMatPath, string CurassetPath, string CurMatPath, string CuranimationName, bool loop);

    bool PlayAnimation(Component? component, string animationName, bool loop);

    /// <summary>Lets a figure go back to rest.</summary>
    bool StopAnimation(Component? component);

    /// <summary>Destroys a figure with its object. The keys are not needed.</summary>
    void DestroySpine(Component? component, string assetPath, string matPath);

    /// <summary>Forgets where objects and puppets come from.</summary>
    void Destroy();
}
