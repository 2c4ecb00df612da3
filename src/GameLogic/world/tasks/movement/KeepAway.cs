using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets the unit step back from somebody to where most room is left. Fails when he is gone, it cannot walk now, or it stands with its back to the wall.</summary>
public class KeepAway : SeekBase
{
    /// <summary>Shorter ways are not worth turning round for.</summary>
    private const float MIN_WAY = 1f;

    // Straight back first, then more and more to the sides, in degrees.
    private static readonly float[] s_turns = [0f, 35f, -35f, 70f, -70f, 105f, -105f];

    private Vector3 m_goal;

    /// <summary>Where it stood when somebody first came near.</summary>
    private Vector3? m_home;
    private bool m_hasRoom;

    public SharedUnit sharedTargetUnit { get; set; } = new();

    /// <summary>How far the unit steps back at once.</summary>
    public float step { get; set; } = 4f;

    /// <summary>How far it goes at most from where it stood at first. Farther away the hero might not find it, and the room would never be cleared.</summary>
    public float range { get; set; } = 12f;

    protected override Vector3 Target() => m_goal;

    protected override void OnAwake()
    {
        base.OnAwake();
        m_home = null;
    }

    protected override void OnStart()
    {
        m_home ??= Transform.Position;
        FindRoom();
        base.OnStart();
    }

    protected override TreeStatus OnUpdate() =>
        m_hasRoom && m_dynamicUnit.isCanMove && sharedTargetUnit.living != null ? base.OnUpdate() : TreeStatus.Failure;

    private void FindRoom()
    {
        Vector3 place = Transform.Position;
        (m_goal, m_hasRoom) = (place, false);
        DynamicUnit? enemy = sharedTargetUnit.living;
        if (enemy == null)
        {
            return;
        }
        Vector3 threat = enemy.Transform.Position;
        Vector3 away = Maths.Normalize((place - threat) with { Y = 0f }) * step;
        float best = MathUtils.Distance2D(place, threat) + MIN_WAY / 2f;
        foreach (float turn in s_turns)
        {
            Navigation.Ray(place, place + Maths.RotateAboutUp(away, turn), out Vector3 end);
            float distance = MathUtils.Distance2D(end, threat);
            if (distance > best && MathUtils.Distance2D(end, place) >= MIN_WAY && MathUtils.Distance2D(end, m_home!.Value) <= range)
            {
                (best, m_goal, m_hasRoom) = (distance, end, true);
            }
        }
    }
}
