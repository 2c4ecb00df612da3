namespace GameLogic.Combat;

/// <summary>The cooldowns of the attacks that units make by themselves. Those of skills come from the server instead.</summary>
public class CDManager : Singler<CDManager>, ISingler
{
    private readonly Dictionary<DynamicUnit, List<CoolTime>> m_dictionary = [];

    public virtual void OnInit()
    {
    }

    /// <summary>Begins a unit's countdown, or begins it anew.</summary>
    public void StartCD(DynamicUnit unit, string uid, float coolTime)
    {
        if (!m_dictionary.TryGetValue(unit, out List<CoolTime>? list))
        {
            m_dictionary.Add(unit, list = ListPool<CoolTime>.Get());
        }
        CreateNewTime(list, unit, uid, coolTime);
    }

    public void CreateNewTime(List<CoolTime> list, DynamicUnit unit, string uid, float coolTime)
    {
        CoolTime? time = Find(list, uid);
        if (time is null)
        {
            time = ObjectPoolEx<CoolTime>.Get();
            time.uId = uid;
            list.Add(time);
        }
        time.coolTime = coolTime;
        time.Start();
    }

    /// <summary>Whether the unit's countdown is under way.</summary>
    public bool CheckCD(DynamicUnit unit, string uid) => m_dictionary.TryGetValue(unit, out List<CoolTime>? list) && Find(list, uid) is { isRuning: true };

    /// <summary>Forgets all countdowns of the unit.</summary>
    public void Clear(DynamicUnit unit)
    {
        if (m_dictionary.Remove(unit, out List<CoolTime>? list))
        {
            foreach (CoolTime time in list)
            {
                ObjectPoolEx<CoolTime>.Release(time);
            }
            ListPool<CoolTime>.Release(list);
        }
    }

    private static CoolTime? Find(List<CoolTime> list, string uid)
    {
        foreach (CoolTime time in list)
        {
            if (time.uId == uid)
            {
                return time;
            }
        }
        return null;
    }
}
