/*
 * Plays a cast whose segments are all prepared when it is requested and then started as the server
 * names them. Request fills m_segmentSkills, Response takes the index from the answer and Start
 * executes that group. The groups' end events lead back here: once all have ended their state or
 * their timeline, the cast ends its own.
 */
namespace GameLogic.Combat;

/// <summary>A cast that is played segment by segment. Several of them may be under way at once.</summary>
[SkillType(SkillType.Assemble, typeof(SkillAssemble))]
public class SkillAssemble : BaseSkill
{
    private readonly OnBubbleEventHandler m_onStateEnd;
    private readonly OnBubbleEventHandler m_onTimeLineEnd;
    private FragmentGroup[]? m_segmentSkills;
    private int m_segment;

    public SkillAssemble()
    {
        m_onStateEnd = OnFragmentQueueStateEndHandler;
        m_onTimeLineEnd = OnFragmentQueueTimeLineEndHandler;
    }

    /// <summary>
    /// Holds until each group has stateEnd: with three segments and two ended it is still true.
    /// Without groups, before Request or after ReleaseGroups, it is false.
    /// </summary>
    protected override bool isPlayingClip => m_segmentSkills is not null && !Array.TrueForAll(m_segmentSkills, static group => group.stateEnd);

    public override void Request(UsedSkill skill, bool manual, DynamicUnit attacker, DynamicUnit? target)
    {
        base.Request(skill, manual, attacker, target);
        SkillSegment[] segments = skillInfo!.skillValue;
        m_segmentSkills = new FragmentGroup[segments.Length];
        for (int i = 0; i < segments.Length; i++)
        {
            FragmentGroup group = ObjectPoolEx<FragmentGroup>.Get();
            group.groupIndex = (byte)i;
            group.Load(this, segments[i]);
            group.AddEventListener(FragmentGroup.FRAGMENT_GROUP_STATE_END, m_onStateEnd);
            group.AddEventListener(FragmentGroup.FRAGMENT_GROUP_TIMELINE_END, m_onTimeLineEnd);
            m_segmentSkills[i] = group;
        }
    }

    public override void Response(int uniqueId, VarStore store)
    {
        // SkillManager has already read from this store, so the cursor goes back to the start; the
        // first int, the cast's number, is skipped.
        store.position = 0;
        store.GetInt();
        m_segment = store.GetInt();
        Start();
    }

    /// <summary>Begins the segment that the server has named last.</summary>
    public void Start()
    {
        // The unsigned comparison refuses negative numbers too: -1 becomes 4294967295, beyond any
        // array length.
        if (m_segmentSkills is not null && (uint)m_segment < (uint)m_segmentSkills.Length)
        {
            m_segmentSkills[m_segment].Execute();
        }
    }

    public override void EndTimeline()
    {
        ReleaseGroups();
        base.EndTimeline();
    }

    public override void Recycle()
    {
        base.Recycle();
        ReleaseGroups();
    }

    private void ReleaseGroups()
    {
        foreach (FragmentGroup group in m_segmentSkills ?? [])
        {
            ObjectPoolEx<FragmentGroup>.Release(group);
        }
        // With null here a second call, as when Recycle follows EndTimeline, releases no group
        // twice.
        m_segmentSkills = null;
    }

    private void OnFragmentQueueStateEndHandler(VarStore store)
    {
        if (!isPlayingClip)
        {
            EndSkillState();
        }
    }

    private void OnFragmentQueueTimeLineEndHandler(VarStore store)
    {
        if (Array.TrueForAll(m_segmentSkills!, static group => group.timelineEnd))
        {
            EndTimeline();
        }
    }
}
