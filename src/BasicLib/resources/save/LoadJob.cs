namespace Velmora.BasicLib.Utils;

/// <summary>Reads the storage in one save file.</summary>
public class LoadJob : ThreadJob, IPool
{
    public string filePath = "";
    public string fileName = "";

    /// <summary>What was read, or null.</summary>
    public IStorage? data;

    public Action<IStorage?>? callBack;

    public override State Execute()
    {
        string identifier = StorageWarp.Fingerprint(Define.DeviceId);
        if (SaveContents.Read(filePath + fileName) is not StorageWarp storageWarp)
        {
            LogUtils.Warning("LoadJob::Execute failed fileName = ", fileName, " Identifier = ", identifier);
            return State.Failed;
        }
        if (storageWarp.storageUniqueId != Define.DeviceId)
        {
            LogUtils.Warning("LoadJob::Execute failed fileName = ", fileName, " deviceId = ", StorageWarp.Fingerprint(storageWarp.storageUniqueId), " Identifier = ", identifier);
            return State.Failed;
        }
        data = storageWarp.storage;
        return State.Succeed;
    }

    public void Recycle()
    {
        filePath = "";
        fileName = "";
        data = null;
        callBack = null;
        resultState = State.None;
    }
}
