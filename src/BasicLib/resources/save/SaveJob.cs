namespace Velmora.BasicLib.Utils;

/// <summary>Brings one storage, as it was when the job got it, to its file.</summary>
public class SaveJob : ThreadJob, IPool
{
    private string m_filePath = "";
    private string m_fileName = "";
    private StorageWarp? m_storageWarp;

    public IStorage storage => m_storageWarp!.storage!;

    /// <summary>The device that the file will belong to.</summary>
    public string uniqueId => m_storageWarp!.storageUniqueId;

    /// <summary>Whether nothing is left to be written to the file, neither this content nor a newer one.</summary>
    internal bool isWritten => SaveContents.IsWritten(m_filePath + m_fileName);

    public void SetStorage(IStorage storage, string path, string fileName)
    {
        m_filePath = path;
        m_fileName = fileName;
        m_storageWarp = ObjectPoolEx<StorageWarp>.Get();
        m_storageWarp.storage = storage;
        m_storageWarp.storageUniqueId = Define.DeviceId;
        // A save that belongs to no device could never be loaded.
        if (uniqueId.Length > 0)
        {
            SaveContents.Take(m_filePath + m_fileName, m_storageWarp);
        }
    }

    public override State Execute()
    {
        string reason = "";
        if (Define.DeviceId.Length > 0 && uniqueId == Define.DeviceId)
        {
            try
            {
                SaveContents.Write(m_filePath + m_fileName);
                return State.Succeed;
            }
            catch (Exception failure)
            {
                reason = $" exception = {failure.Message}";
            }
        }
        LogUtils.Warning("SaveJob::Execute failed fileName = ", m_fileName, " Identifier = ", StorageWarp.Fingerprint(Define.DeviceId), " storageWarp = ", storage.ToString(), reason);
        return State.Failed;
    }

    public void Recycle()
    {
        if (m_storageWarp is not null)
        {
            ObjectPoolEx<StorageWarp>.Release(m_storageWarp);
            m_storageWarp = null;
        }
        m_filePath = "";
        m_fileName = "";
    }
}
