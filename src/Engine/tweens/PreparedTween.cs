using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A tween that a template describes and that can be played again and again. It goes on while the component is enabled,
/// and switches it off at its end.
/// </summary>
public abstract class PreparedTween : Component
{
    private float _elapsed;

    public float Seconds { get; set; } = 1f;

    public float Delay { get; set; }

    /// <summary>From the start value, 0, to the end value, 1, stretched over the time.</summary>
    public Curve Curve { get; set; } = Curve.Linear(0f, 0f, 1f, 1f);

    /// <summary>Runs at the end of each play. There is one such call; setting another replaces it.</summary>
    public Action? Finished { get; set; }

    /// <summary>Shows the start value, from which the next play begins.</summary>
    public void ResetToBeginning()
    {
        _elapsed = 0f;
        Show(Curve.Evaluate(0f));
    }

    /// <summary>Goes on from where the move stands.</summary>
    public void PlayForward() => Enabled = true;

    protected override void Update()
    {
        _elapsed += Time.Delta;
        float time = _elapsed - Delay;
        float part = time >= Seconds ? 1f : time > 0f ? time / Seconds : 0f;
        Show(Curve.Evaluate(part * Curve.Duration));
        if (part == 1f)
        {
            Enabled = false;
            Finished?.Invoke();
        }
    }

    /// <summary>Shows the value that lies at this part of the way.</summary>
    protected abstract void Show(float way);
}

public sealed class TweenPosition : PreparedTween
{
    public Vector3 From { get; set; }

    public Vector3 To { get; set; }

    protected override void Show(float way) => Transform.LocalPosition = From + (To - From) * way;
}

public sealed class TweenScale : PreparedTween
{
    public Vector3 From { get; set; }

    public Vector3 To { get; set; } = Vector3.One;

    protected override void Show(float way) => Transform.LocalScale = From + (To - From) * way;
}

/// <summary>Fades an element with all below it.</summary>
public sealed class TweenAlpha : PreparedTween
{
    private CanvasGroup? _group;

    public float From { get; set; }

    public float To { get; set; } = 1f;

    protected override void Show(float way)
    {
        if (_group == null)
        {
            _group = SceneObject.GetOrAddComponent<CanvasGroup>();
        }
        _group.Alpha = From + (To - From) * way;
    }
}
