using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>Something that the game keeps in a save file. It writes its own values and has a constructor that reads them back.</summary>
public interface IStorage : ISerializable
{
    /// <summary>The name of its file.</summary>
    string storagePath { get; set; }

    /// <summary>Says that it has changed, so that it gets saved.</summary>
    void SetDataDirty();

    /// <summary>Whether it has changed since its content was last taken for a save.</summary>
    bool GetIsDataDirty();

    void ResetDataDirty();
}
