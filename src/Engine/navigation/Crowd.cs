using System.Numerics;

namespace Velmora.Engine;

/// <summary>All agents that walk, and how they keep out of each other's way (local avoidance).</summary>
internal static class Crowd
{
    // Seconds that a walker looks ahead.
    private const float Foresight = 1.2f;

    private static readonly List<NavigationAgent> s_agents = [];
    private static bool s_hasWarned;

    public static void Add(NavigationAgent agent) => s_agents.Add(agent);

    public static void Remove(NavigationAgent agent) => s_agents.Remove(agent);

    public static void Advance(float seconds)
    {
        if (Navigation.Floor is not { } floor)
        {
            WarnOfMissingFloor();
            return;
        }
        s_hasWarned = false;
        if (seconds <= 0f)
        {
            return;
        }
        foreach (NavigationAgent agent in s_agents)
        {
            agent.Plan(floor, Navigation.Finder!, seconds);
        }
        for (int i = 0; i < s_agents.Count; i++)
        {
            for (int j = 0; j < i; j++)
            {
                Meet(s_agents[i], s_agents[j], seconds);
            }
        }
        foreach (NavigationAgent agent in s_agents)
        {
            agent.Move(floor, seconds);
        }
    }

    private static void Meet(NavigationAgent a, NavigationAgent b, float seconds)
    {
        Vector2 apart = a.Place - b.Place;
        float room = (a.Radius + b.Radius) * (1f - 0.8f * MathF.Max(a.Squeeze, b.Squeeze));
        float reach = room + (a.Speed + b.Speed) * Foresight;
        if (apart.LengthSquared() > reach * reach)
        {
            return;
        }
        float distance = apart.Length();
        bool aWalks = a.Wish != Vector2.Zero, bWalks = b.Wish != Vector2.Zero;
        if (distance < room)
        {
            // A walking agent gives way to a standing one; two walking or two standing ones each move half. On the same spot each takes its own direction.
            Vector2 direction = distance > 1e-3f ? apart / distance : Direction(a);
            Vector2 step = direction * (room - distance) * Maths.Clamp01(20f * seconds);
            float share = aWalks == bWalks ? 0.5f : aWalks ? 1f : 0f;
            a.Aside += step * share;
            b.Aside -= step * (1f - share);
        }
        if (aWalks)
        {
            Pass(a, b, apart, room);
        }
        if (bWalks)
        {
            Pass(b, a, -apart, room);
        }
    }

    private static void Pass(NavigationAgent agent, NavigationAgent other, Vector2 apart, float room)
    {
        if (agent.IsHeadingFor(other.Place, (agent.Radius + other.Radius) / 2f))
        {
            agent.IsEndTaken = true;
        }
        else
        {
            agent.Swerve += Dodge(agent, apart, agent.Pace - other.Pace, room);
        }
    }

    /// <summary>The change of pace that leads past somebody whom the agent would run into, stronger the sooner that is.</summary>
    private static Vector2 Dodge(NavigationAgent agent, Vector2 apart, Vector2 approach, float room)
    {
        float a = approach.LengthSquared(), b = Vector2.Dot(apart, approach), c = apart.LengthSquared() - room * room;
        float root = b * b - a * c;
        if (b >= 0f || root <= 0f || c <= 0f)
        {
            return Vector2.Zero;
        }
        float time = (-b - MathF.Sqrt(root)) / a;
        if (time >= Foresight)
        {
            return Vector2.Zero;
        }
        Vector2 meeting = apart + approach * time;
        // All dodge to the same side, or two who meet head-on would keep blocking each other.
        Vector2 away = Vector2.Normalize(meeting + new Vector2(-approach.Y, approach.X) * 0.1f);
        return away * agent.Speed * (Foresight - time) / Foresight;
    }

    private static Vector2 Direction(NavigationAgent agent)
    {
        (float sin, float cos) = MathF.SinCos(s_agents.IndexOf(agent) * 2.4f);
        return new Vector2(sin, cos);
    }

    private static void WarnOfMissingFloor()
    {
        int waiting = s_hasWarned ? -1 : s_agents.FindIndex(static agent => agent.PathPending);
        if (waiting >= 0)
        {
            s_hasWarned = true;
            Log.Warning($"'{s_agents[waiting].Name}' has somewhere to go, but there is no floor yet.");
        }
    }
}
