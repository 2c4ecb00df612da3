namespace GameLogic.Client;

/// <summary>Knows the points of the present level at which monsters appear.</summary>
public class BirthManager : Singler<BirthManager>, ISingler
{
    private readonly List<BirthWarp> m_birthList = [];

    public void OnInit()
    {
    }

    /// <summary>A new point whose tree begins in the next frame; null when there is no template at the path.</summary>
    public BirthWarp? Create(string path)
    {
        BirthWarp? birth = API.Pool.Get<BirthWarp>(path);
        if (birth != null)
        {
            m_birthList.Add(birth);
        }
        return birth;
    }

    /// <summary>Whether the room has such a point.</summary>
    public bool Has(int gateIndex) => m_birthList.Exists(birth => birth.gateIndex == gateIndex);

    public void Recycle(BirthWarp birth)
    {
        m_birthList.Remove(birth);
        API.Pool.Recycle(birth);
    }

    public void Clear()
    {
        // Trees that end may ask for this, so they find the list empty.
        BirthWarp[] births = [.. m_birthList];
        m_birthList.Clear();
        foreach (BirthWarp birth in births)
        {
            // Points that were destroyed with their scene cannot go back to the pool.
            if (birth != null)
            {
                API.Pool.Recycle(birth);
            }
        }
    }

    public void Reset() => Clear();
}
