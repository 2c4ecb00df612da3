namespace Velmora.BasicLib.Manager;

/// <summary>Brings the library to an orderly end when the game quits.</summary>
[TMonoSingleton("[Manager]/[App]", dontDestroy = true)]
public class AppManager : SinglerMono<AppManager>
{
    /// <summary>Does nothing but make sure that the manager is there.</summary>
    public void Load()
    {
    }

    protected override void OnApplicationQuit()
    {
        if (ThreadPools.exists)
        {
            ThreadPools.Ins.Destroy();
        }
        LogUtils.Log("AppManager::OnApplicationQuit");
        // Last of all: what goes wrong before must still reach the file.
        LogUtils.Clear();
    }
}
