namespace GameLogic.Combat;

/// <summary>
/// Plays one segment of a cast: starts its fragments one after the other, hands on what they hit, and knows when the caster is free
/// and when nothing more will come.
/// </summary>
public class FragmentGroup : EventDispatcher, IPool
{
    /// <summary>The last clip of the segment is over; carries int segment. A segment without clips says nothing.</summary>
    public static readonly int FRAGMENT_GROUP_STATE_END = StringHash.Of("fragmentgroup_state_end");

    /// <summary>The whole segment is over; carries int segment.</summary>
    public static readonly int FRAGMENT_GROUP_TIMELINE_END = StringHash.Of("fragmentgroup_timeline_end");

    private readonly OnBubbleEventHandler m_onTimeEnd;
    private readonly OnBubbleEventHandler m_onAnimationEnd;
    private readonly OnBubbleEventHandler m_onLoopUpdate;
    private readonly OnBubbleEventHandler m_onLoopEnd;

    /// <summary>Those that are still to start; null when the segment is over.</summary>
    private Queue<FragmentBase>? m_awitQueues;

    private List<FragmentBase>? m_runningQueues;
    private GlobalParams? m_globleParams;

    // One bit for each fragment that is under way, and for each clip.
    private int m_skillStateBit;
    private int m_animationStateBit;
    private bool m_playing;
    private bool m_executed;

    public FragmentGroup()
    {
        m_onTimeEnd = OnFragmentTimeEnd;
        m_onAnimationEnd = OnFragmentAnimationTimeEnd;
        m_onLoopUpdate = OnFragmentWaitLoopUpdate;
        m_onLoopEnd = OnFragmentWaitLoopEnd;
    }

    /// <summary>The number of the segment in its cast.</summary>
    public byte groupIndex { get; set; }

    public bool isPlaying => m_playing;

    /// <summary>Whether no clip keeps the caster busy.</summary>
    public bool stateEnd => m_animationStateBit == 0;

    /// <summary>Whether the segment has begun and nothing of it is under way.</summary>
    public bool timelineEnd => m_skillStateBit == 0 && m_executed;

    /// <summary>Prepares the segment, as the assist skills make it.</summary>
    public void Load(SkillAssemble skill, SkillSegment segment)
    {
        m_awitQueues = QueuePool<FragmentBase>.Get();
        m_runningQueues = ListPool<FragmentBase>.Get();
        m_skillStateBit = m_animationStateBit = 0;
        m_executed = false;
        m_globleParams = ObjectPoolEx<GlobalParams>.Get();
        GlobalParams.Segment[] fragments = m_globleParams.Init(skill, skill.usedSkill!.mainSkillItem, segment);
        for (int i = 0; i < fragments.Length; i++)
        {
            FragmentBase fragment = SkillFactory.Ins.Get((int)fragments[i].type)!;
            fragment.InitParams(i, m_globleParams);
            m_awitQueues.Enqueue(fragment);
        }
    }

    public void Execute()
    {
        m_executed = true;
        ExecuteFragment();
        CheckGroupComplete();
    }

    /// <summary>Takes the next fragment, which then counts as running.</summary>
    public FragmentBase Pop()
    {
        FragmentBase fragment = m_awitQueues!.Dequeue();
        if (!m_runningQueues!.Contains(fragment))
        {
            m_runningQueues.Add(fragment);
        }
        return fragment;
    }

    /// <summary>Gives a running fragment back.</summary>
    public void Push(FragmentBase fragment)
    {
        if (m_runningQueues is null || !m_runningQueues.Remove(fragment))
        {
            LogUtils.Warning("FragmentGroup::Push running queue not found fragment = ", fragment.ToString());
        }
        SkillFactory.Ins.Recycle(fragment);
    }

    public void ClearQueue()
    {
        if (m_runningQueues is not null)
        {
            foreach (FragmentBase fragment in m_runningQueues)
            {
                SkillFactory.Ins.Recycle(fragment);
            }
            ListPool<FragmentBase>.Release(m_runningQueues);
            m_runningQueues = null;
        }
        if (m_awitQueues is not null)
        {
            foreach (FragmentBase fragment in m_awitQueues)
            {
                SkillFactory.Ins.Recycle(fragment);
            }
            QueuePool<FragmentBase>.Release(m_awitQueues);
            m_awitQueues = null;
        }
    }

    public void CheckGroupComplete()
    {
        if (timelineEnd)
        {
            EndTimeline();
        }
    }

    /// <summary>Ends the segment. Whoever listens may end the whole cast with it.</summary>
    public void EndTimeline()
    {
        m_playing = false;
        ClearQueue();
        DispatchEvent(FRAGMENT_GROUP_TIMELINE_END, VarStore.CreateVarStore().AddInt(groupIndex));
    }

    public virtual void Allocate()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Recycle()
    {
        m_playing = false;
        ClearQueue();
        if (m_globleParams is not null)
        {
            ObjectPoolEx<GlobalParams>.Release(m_globleParams);
            m_globleParams = null;
        }
        RemoveEventListeners();
    }

    /// <summary>Starts fragments until one fails, or hits units for the next one, or none is left.</summary>
    private void ExecuteFragment()
    {
        m_playing = true;
        while (m_awitQueues is { Count: > 0 })
        {
            FragmentBase fragment = Pop();
            m_skillStateBit = BitUtils.SetBit(m_skillStateBit, (byte)fragment.index);
            switch (fragment.Execute())
            {
                case FragmentBase.State.Failed:
                    Complain(fragment);
                    End(fragment);
                    return;
                case FragmentBase.State.Wait:
                    fragment.AddEventListener(FragmentBase.SKILL_FRAGMENT_WAIT_END, m_onTimeEnd);
                    break;
                case FragmentBase.State.WaitAnimation:
                    m_animationStateBit = BitUtils.SetBit(m_animationStateBit, (byte)fragment.index);
                    fragment.AddEventListener(FragmentBase.SKILL_FRAGMENT_ANIMATION_WAIT_END, m_onAnimationEnd);
                    break;
                case FragmentBase.State.WaitLoop:
                    fragment.AddEventListener(FragmentBase.SKILL_FRAGMENT_LOOP_WAIT_END, m_onLoopEnd);
                    fragment.AddEventListener(FragmentBase.SKILL_FRAGMENT_LOOP_WAIT_UPDATE, m_onLoopUpdate);
                    return;
                default:
                    End(fragment);
                    break;
            }
        }
    }

    private void End(FragmentBase fragment)
    {
        m_skillStateBit = BitUtils.ClrBit(m_skillStateBit, (byte)fragment.index);
        Push(fragment);
    }

    private void OnFragmentTimeEnd(VarStore store)
    {
        End((FragmentBase)store.GetObject());
        CheckGroupComplete();
    }

    private void OnFragmentAnimationTimeEnd(VarStore store)
    {
        FragmentBase fragment = (FragmentBase)store.GetObject();
        m_animationStateBit = BitUtils.ClrBit(m_animationStateBit, (byte)fragment.index);
        End(fragment);
        if (stateEnd)
        {
            DispatchEvent(FRAGMENT_GROUP_STATE_END, VarStore.CreateVarStore().AddInt(groupIndex));
        }
        CheckGroupComplete();
    }

    /// <summary>The next fragment works for each unit that is hit.</summary>
    private void OnFragmentWaitLoopUpdate(VarStore store)
    {
        if (m_awitQueues is null || !m_awitQueues.TryPeek(out FragmentBase? next))
        {
            return;
        }
        if (next is not ISetPrevStoreData receiver)
        {
            LogUtils.Warning("The current fragment is not implement interface ISetPrevStoreData!");
            return;
        }
        receiver.SetPrevStoreData(store);
        if (next.Execute() == FragmentBase.State.Failed)
        {
            Complain(next);
        }
    }

    private void OnFragmentWaitLoopEnd(VarStore store)
    {
        End((FragmentBase)store.GetObject());
        if (m_awitQueues is { Count: > 0 })
        {
            // OnFragmentWaitLoopUpdate has executed it for each hit.
            Push(Pop());
        }
        ExecuteFragment();
        CheckGroupComplete();
    }

    private static void Complain(FragmentBase fragment) => LogUtils.Warning("Skill execution failed ! fragment => ", fragment.ToString());
}
