namespace GameLogic.Data;

/// <summary>
/// A design table. Ask <see cref="SerializerManager"/> for it whenever you need it, for it goes when nobody has for a while;
/// the records that you got from it may be kept.
/// </summary>
public abstract class Serializer : EngineObject
{
    private const float DESTROY_TIME = 120f;

    private float m_time;

    /// <summary>Whether the table is ready for lookups.</summary>
    protected bool m_initialize;

    /// <summary>Makes ready what the lookups need.</summary>
    public virtual void Init() => m_initialize = true;

    public virtual void Destroy()
    {
        m_initialize = false;
        DestroyNow(this);
    }

    /// <summary>Whether nobody has asked for the table for so long that it may go.</summary>
    public bool Check(float currentTime) => currentTime - m_time > DESTROY_TIME;

    /// <summary>Notes that the table was asked for.</summary>
    public void Reset() => m_time = (float)Time.Real;

    /// <summary>Takes over the records.</summary>
    internal abstract void Read(TableText text);
}
