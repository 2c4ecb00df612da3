using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

public abstract class BaseStorage : IStorage
{
    protected bool m_isDirty;

    public virtual string storagePath { get; set; } = "";

    public virtual void SetDataDirty()
    {
        m_isDirty = true;
        SaveManager.Ins.Add(this);
    }

    public virtual bool GetIsDataDirty() => m_isDirty;

    public virtual void ResetDataDirty() => m_isDirty = false;

    public abstract void GetObjectData(SerializationInfo info, StreamingContext context);
}
