/*
 * Decides whether a normal buff may join the unit, and keeps the lists by which it is compared.
 * AddNormalBuff asks Admit, which may remove an older buff to make room, and only then registers
 * the new one. Removal undoes all of this and hands the buff back to the factory.
 */
namespace GameLogic.Server;

// Which normal buffs stack. A new one is compared with those of its id or, when there are none, with those of its group.
public partial class ServerDynamicProp
{
    private const int STACK = 0;
    private const int REPLACE = 1;

    /// <summary>
    /// In both dictionaries a key exists only while its list holds a buff, so Admit can rely on
    /// others[0].
    /// </summary>
    private readonly Dictionary<string, List<ServerNormalBuff>> m_buffIdInfos = [];
    private readonly Dictionary<int, List<ServerNormalBuff>> m_buffClassifyIdInfos = [];

    private void AddNormalBuff(ServerNormalBuff buff)
    {
        if (m_normalBuffList.Contains(buff))
        {
            return;
        }
        // A refused buff gets no listener, no place in the list and no event.
        buff.isRefused = !Admit(buff, buff.buffInfo!);
        if (buff.isRefused)
        {
            return;
        }
        buff.AddEventListener(ServerBaseBuff.BUFF_END_OF_LIFE, m_onBuffEnd);
        m_normalBuffList.Add(buff);
        // The sums are not touched here; the next tick or ForceUpdateBuffProp takes the buff in.
        m_isDirty = true;
        Tell(ServerProp.PROP_ADD_NORMAL_BUFF, buff);
    }

    private bool Admit(ServerNormalBuff buff, IServerBuffInfo info)
    {
        if (m_buffIdInfos.TryGetValue(info.BuffID, out List<ServerNormalBuff>? equals))
        {
            return Admit(buff, equals, info.IsUnique);
        }
        if (m_buffClassifyIdInfos.TryGetValue(info.BuffTypeID, out List<ServerNormalBuff>? group))
        {
            return Admit(buff, group, info.ClassifyUnique);
        }
        m_buffIdInfos.Add(info.BuffID, ListPool<ServerNormalBuff>.Get());
        m_buffIdInfos[info.BuffID].Add(buff);
        m_buffClassifyIdInfos.Add(info.BuffTypeID, ListPool<ServerNormalBuff>.Get());
        m_buffClassifyIdInfos[info.BuffTypeID].Add(buff);
        return true;
    }

    private bool Admit(ServerNormalBuff buff, List<ServerNormalBuff> others, int rule)
    {
        switch (rule)
        {
            case STACK:
                others.Add(buff);
                return true;
            // Equal strength replaces too: against a present 5, a new 5 wins and a new 4 is
            // refused. The old buff's removal event goes out before the new one's add event.
            case REPLACE when buff.buffInfo!.BuffIntensity >= others[0].buffInfo!.BuffIntensity:
                // Add before removing: a list that becomes empty goes back to its pool.
                others.Add(buff);
                RemoveNormalBuff(others[0]);
                return true;
            default:
                return false;
        }
    }

    private void RemoveNormalBuff(ServerNormalBuff buff)
    {
        // A buff that has already left stops here and is not recycled a second time.
        if (!m_normalBuffList.Remove(buff))
        {
            return;
        }
        Leave(m_buffIdInfos, buff.buffInfo!.BuffID, buff);
        Leave(m_buffClassifyIdInfos, buff.buffInfo.BuffTypeID, buff);
        buff.RemoveEventListener(ServerBaseBuff.BUFF_END_OF_LIFE, m_onBuffEnd);
        m_isDirty = true;
        Tell(ServerProp.PROP_REMOVE_NORMAL_BUFF, buff);
        // Comes last, because Leave needs buffInfo for its keys and the listeners of the event
        // still receive the buff.
        ServerBuffFactory.Ins.Recycle(buff);
    }

    private static void Leave<TKey>(Dictionary<TKey, List<ServerNormalBuff>> groups, TKey key, ServerNormalBuff buff) where TKey : notnull
    {
        // A buff may be missing from one of the two groupings, as it joins only the list it was
        // compared with; then nothing happens.
        if (groups.TryGetValue(key, out List<ServerNormalBuff>? group) && group.Remove(buff) && group.Count == 0)
        {
            groups.Remove(key);
            ListPool<ServerNormalBuff>.Release(group);
        }
    }

    /// <summary>
    /// ClearBuff recycles the buffs themselves beforehand, so only the lists go back to their pool
    /// here.
    /// </summary>
    private void ClearGroups()
    {
        foreach (List<ServerNormalBuff> group in m_buffIdInfos.Values)
        {
            ListPool<ServerNormalBuff>.Release(group);
        }
        foreach (List<ServerNormalBuff> group in m_buffClassifyIdInfos.Values)
        {
            ListPool<ServerNormalBuff>.Release(group);
        }
        m_buffIdInfos.Clear();
        m_buffClassifyIdInfos.Clear();
    }
}
