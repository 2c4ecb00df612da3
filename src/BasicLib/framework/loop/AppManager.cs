namespace Velmora.BasicLib.Manager;

/// <summary>Saves when the game pauses, and brings the library to an orderly end when it quits.</summary>
[TMonoSingleton("[Manager]/[App]", dontDestroy = true)]
public class AppManager : SinglerMono<AppManager>
{
    /// <summary>Does nothing but make sure that the manager is there.</summary>
    public void Load()
    {
    }

    protected override void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
        {
            Save();
        }
    }

    protected override void OnApplicationQuit()
    {
        if (ThreadPools.exists)
        {
            ThreadPools.Ins.Destroy();
        }
        Save();
        LogUtils.Log("AppManager::OnApplicationQuit");
        // The file stays open for what the end of the program still has to say.
        LogUtils.WriteWaiting();
    }

    private static void Save()
    {
        if (SaveManager.exists)
        {
            SaveManager.Ins.SaveDirtyMainThread();
        }
    }
}
