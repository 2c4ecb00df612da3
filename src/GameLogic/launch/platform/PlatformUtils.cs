namespace Launch.Lua;

/// <summary>Has an object on which scripts can receive messages of their own.</summary>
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
