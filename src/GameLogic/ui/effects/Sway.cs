using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>Lets an object sway gently about where it stands, each axis in its own time.</summary>
public class Sway : Component
{
    // The axes never come back to their beginning together, so nobody sees where it starts again.
    private static readonly Vector3 s_tempo = new(1f, 1.27f, 0.79f);

    /// <summary>How far it goes to each side.</summary>
    public Vector3 way;

    /// <summary>By how many degrees it turns to each side.</summary>
    public Vector3 turn;

    /// <summary>How long it takes there and back.</summary>
    public float seconds = 8f;

    /// <summary>Which part of its way it has already gone at the beginning, from 0 to 1. Neighbours should differ.</summary>
    public float phase;

    private Vector3 m_place;
    private Vector3 m_angles;
    private float m_begin;

    protected override void Start() => (m_place, m_angles, m_begin) = (Transform.LocalPosition, Transform.LocalEuler, Time.Now);

    protected override void Update()
    {
        Vector3 at = s_tempo * (MathF.Tau * ((Time.Now - m_begin) / seconds + phase));
        Vector3 swing = new(MathF.Sin(at.X), MathF.Sin(at.Y), MathF.Sin(at.Z));
        Transform.LocalPosition = m_place + way * swing;
        Transform.LocalEuler = m_angles + turn * swing;
    }
}
