using System.Reflection;

namespace Velmora.BasicLib.Singleton;

/// <summary>Finds or makes singleton components.</summary>
public abstract class Mono : Component
{
    /// <summary>The active T of the loaded scenes, or a new one where its class wants to sit.</summary>
    public static T Instance<T>() where T : Component, ISinglerMono
    {
        try
        {
            T? component = SceneObject.FindComponent<T>();
            if (component == null)
            {
                component = typeof(T).GetCustomAttribute<TMonoSingletonAttribute>() is { } place
                    ? CreateComponentOnGameObject<T>(place.absolutePath, place.dontDestroy)
                    : OwnObject<T>(dontDestroy: true).AddComponent<T>();
            }
            component.OnInit();
            return component;
        }
        catch (Exception failure)
        {
            Log.Error(failure, $"{typeof(T).Name} could not be set up");
            return OwnObject<T>(dontDestroy: false).AddComponent<T>();
        }
    }

    protected static T CreateComponentOnGameObject<T>(string path, bool dontDestroy) where T : Component
    {
        SceneObject? place = GameObjectUtils.FindGameObject(null, path, build: true, dontDestroy);
        return (place == null ? OwnObject<T>(dontDestroy) : place).AddComponent<T>();
    }

    private static SceneObject OwnObject<T>(bool dontDestroy)
    {
        SceneObject place = new($"[{typeof(T).Name}]");
        if (dontDestroy)
        {
            KeepAcrossScenes(place);
        }
        return place;
    }
}
