using System.Numerics;
using Velmora.BasicLib.Singleton;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>The camera: it follows the champion, looks a little ahead of him and feels every blow.</summary>
internal sealed class Eye : SinglerMono<Eye>
{
    private const float Distance = 18.5f, Ahead = 1.5f, Haste = 7f;

    private static readonly Quaternion s_view = Maths.Euler(47f, 0f, 0f);

    // He stands a little below the middle of the picture, for what lies before him matters more.
    private Vector3 _focus = new(0f, 0f, 2f);
    private float _shake;
    private double _frozenUntil;

    public Fighter? Target { get; set; }

    /// <summary>Shakes the picture; 1 is an earthquake.</summary>
    public void Shake(float strength) => _shake = MathF.Min(_shake + strength, 1f);

    /// <summary>Lets the world hold its breath, which gives a blow its weight.</summary>
    public void Freeze(float seconds)
    {
        _frozenUntil = Time.Real + seconds;
        Time.Scale = 0.05f;
    }

    protected override void LateUpdate()
    {
        if (Time.Real > _frozenUntil)
        {
            Time.Scale = 1f;
        }
        if (Target != null)
        {
            Vector3 goal = Target.Transform.Position + new Vector3(0f, 0f, 2f) + Maths.Normalize(Target.Agent.Velocity) * Ahead;
            _focus = Vector3.Lerp(_focus, goal, 1f - MathF.Exp(-Haste * Time.Delta));
        }
        _shake = MathF.Max(_shake - 2.5f * Time.UnscaledDelta, 0f);
        float time = (float)Time.Real * 40f, size = _shake * _shake;
        Vector3 jolt = new(MathF.Sin(time) * size, MathF.Sin(time * 1.3f) * size, 0f);
        Transform.SetPlace(_focus + Vector3.Transform(jolt * 0.5f - Vector3.UnitZ * Distance, s_view), s_view);
    }
}
