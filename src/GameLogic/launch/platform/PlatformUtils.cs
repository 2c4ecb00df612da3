namespace Launch.Lua;

/// <summary>An object of their own for scripts that want messages.</summary>
public class PlatformUtils : PlcSingleton<PlatformUtils>
{
    private SceneObject? m_messageObj;

    public SceneObject messageObj
    {
        get
        {
            if (m_messageObj == null)
            {
                m_messageObj = GameObjectUtils.FindGameObject(null, LaunchInfo.MessageName, build: true, dontDestroy: false)!;
            }
            return m_messageObj;
        }
    }
}
