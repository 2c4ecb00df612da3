[assembly: SavedTypes(typeof(StorageWarp))]

namespace Velmora.BasicLib.Utils;

/// <summary>What a save file holds: a storage, and which device wrote it.</summary>
internal sealed class StorageWarp : IPool
{
    public string storageUniqueId = "";
    public IStorage? storage;

    /// <summary>Tells devices apart in the log without giving away their ids, with which guests log in.</summary>
    public static string Fingerprint(string deviceId) => deviceId.Length == 0 ? "" : EncryptUtil.Sha256(deviceId)[..8];

    public void Recycle()
    {
        storageUniqueId = "";
        storage = null;
    }
}
