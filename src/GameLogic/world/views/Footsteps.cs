using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets one hear its object walk.</summary>
public class Footsteps : Component
{
    /// <summary>A greater distance in one frame is a leap, not a step.</summary>
    private const float JUMP = 1f;

    private Vector3 m_last;
    private float m_way;

    [RowOf(typeof(SoundInfo))]
    public int soundId { get; set; }

    /// <summary>The way from one step to the next.</summary>
    public float stride { get; set; } = 1.6f;

    protected override void OnEnable() => m_last = Transform.Position;

    protected override void LateUpdate()
    {
        float way = Vector3.Distance(m_last, Transform.Position);
        m_last = Transform.Position;
        m_way += way < JUMP ? way : 0f;
        if (m_way >= stride)
        {
            m_way = 0f;
            API.Sound.PlayOneShot(soundId);
        }
    }
}
