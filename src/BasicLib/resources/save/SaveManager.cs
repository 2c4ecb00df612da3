namespace Velmora.BasicLib.Utils;

/// <summary>
/// Keeps the storages in their files: the changed ones every so many seconds, away from the main thread, and at once when
/// the game pauses, ends or begins anew. A storage stays listed until its newest content is on the disk.
/// </summary>
public class SaveManager : SinglerMono<SaveManager>
{
    private readonly string m_savePath = ProjectPath.GetAssetbundletPath("cache/");
    private readonly List<IStorage> m_saveDatas = [];
    private Timer.Timer? m_time;

    public override void OnInit() => Directory.CreateDirectory(m_savePath);

    /// <summary>Begins to save every so many seconds. While that goes on, further calls change nothing.</summary>
    public void Init(int saveRate)
    {
        // A new game in the same process ends all timers, this one too.
        if (m_time is null or { destroied: true })
        {
            m_time = Timer.Timer.Get();
            m_time.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerUpdateHandler);
            m_time.Init(saveRate, 0);
            m_time.Start();
        }
    }

    /// <summary>Lists a storage that has to be saved.</summary>
    public void Add<T>(T data) where T : IStorage
    {
        if (!m_saveDatas.Contains(data))
        {
            m_saveDatas.Add(data);
        }
    }

    /// <summary>Saves what is listed on other threads.</summary>
    public void SaveDirty()
    {
        Background.Run(SaveContents.WriteLeft);
        foreach (SaveJob saveJob in TakeJobs())
        {
            saveJob.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, OnSaveJobCompleteHandler);
            ThreadPools.Ins.Push(saveJob);
        }
    }

    /// <summary>Saves what is listed, also what other threads are just writing, before it returns.</summary>
    public void SaveDirtyMainThread() => Save(TakeJobs());

    /// <summary>Saves what is listed and lets go of all storages.</summary>
    public void ResetSave()
    {
        List<SaveJob> saveJobs = TakeJobs();
        // Their owners empty the storages next. So what cannot be written now is tried again as it is, not taken anew.
        m_saveDatas.Clear();
        Save(saveJobs);
    }

    /// <summary>The storage in a file; null when there is no such file, it cannot be read or another device wrote it.</summary>
    public T? Load<T>(string fileName) where T : class, IStorage
    {
        LoadJob loadJob = CreateLoadJob(fileName);
        loadJob.ThreadExecute(null);
        return (T?)TakeData(loadJob);
    }

    /// <summary>Loads on another thread; the callback gets the storage or null on the main thread.</summary>
    public void LoadAsync<T>(string fileName, Action<T?> callBack) where T : class, IStorage
    {
        LoadJob loadJob = CreateLoadJob(fileName);
        loadJob.callBack = data => callBack((T?)data);
        loadJob.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, OnLoadJobCompleteHandler);
        ThreadPools.Ins.Push(loadJob);
    }

    private void OnTimerUpdateHandler(VarStore store) => SaveDirty();

    private void OnSaveJobCompleteHandler(VarStore store)
    {
        if (store.GetObject() is SaveJob saveJob)
        {
            saveJob.RemoveEventListeners();
            Complete(saveJob);
        }
        else
        {
            LogUtils.Error("SaveManager::OnSaveJobCompleteHandler saveJob is null.");
        }
    }

    private void OnLoadJobCompleteHandler(VarStore store)
    {
        if (store.GetObject() is LoadJob loadJob)
        {
            loadJob.RemoveEventListeners();
            Action<IStorage?>? callBack = loadJob.callBack;
            callBack?.Invoke(TakeData(loadJob));
        }
        else
        {
            LogUtils.Error("SaveManager::OnLoadJobCompleteHandler loadJob is null.");
        }
    }

    /// <summary>A job with the present content of each listed storage.</summary>
    private List<SaveJob> TakeJobs()
    {
        List<SaveJob> saveJobs = [];
        foreach (IStorage storage in m_saveDatas.ToArray())
        {
            SaveJob saveJob = ObjectPoolEx<SaveJob>.Get();
            try
            {
                saveJob.SetStorage(storage, m_savePath, storage.storagePath);
                storage.ResetDataDirty();
                saveJobs.Add(saveJob);
            }
            catch (Exception failure)
            {
                // The other storages are saved all the same.
                LogUtils.Error("SaveManager::TakeJobs fileName = ", storage.storagePath, " exception = ", failure.ToString());
                ObjectPoolEx<SaveJob>.Release(saveJob);
            }
        }
        return saveJobs;
    }

    private void Save(List<SaveJob> saveJobs)
    {
        foreach (SaveJob saveJob in saveJobs)
        {
            saveJob.ThreadExecute(null);
            LogUtils.Log("SaveJob => ", saveJob.storage.storagePath, StorageWarp.Fingerprint(saveJob.uniqueId));
            Complete(saveJob);
        }
        SaveContents.WriteLeft();
    }

    private void Complete(SaveJob saveJob)
    {
        IStorage storage = saveJob.storage;
        if (m_saveDatas.Contains(storage))
        {
            if (!saveJob.isWritten)
            {
                storage.SetDataDirty();
            }
            else if (!storage.GetIsDataDirty())
            {
                m_saveDatas.Remove(storage);
            }
        }
        ObjectPoolEx<SaveJob>.Release(saveJob);
    }

    private LoadJob CreateLoadJob(string fileName)
    {
        LoadJob loadJob = ObjectPoolEx<LoadJob>.Get();
        loadJob.filePath = m_savePath;
        loadJob.fileName = fileName;
        return loadJob;
    }

    private static IStorage? TakeData(LoadJob loadJob)
    {
        IStorage? data = loadJob.data;
        if (data is not null)
        {
            data.storagePath = loadJob.fileName;
        }
        ObjectPoolEx<LoadJob>.Release(loadJob);
        return data;
    }
}
