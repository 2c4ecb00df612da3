namespace GameLogic.Combat;

/// <summary>Says whether some time has passed since its start. Real time, so pauses do not stretch it.</summary>
public class CoolTime : IPool
{
    private float m_startTime;

    /// <summary>What the time is for.</summary>
    public string uId { get; set; } = "";

    /// <summary>Seconds.</summary>
    public float coolTime { get; set; }

    public bool isRuning => (float)Time.Real - m_startTime < coolTime;

    public void Start() => m_startTime = (float)Time.Real;

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle()
    {
        uId = "";
        m_startTime = coolTime = 0f;
    }
}
