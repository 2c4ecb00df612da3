using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Moves the figure on the same object by the clips of its model, one at a time. When a clip has ended the figure keeps its
/// last pose. The playback speed of walk cycles follows the distance covered, so feet do not slide. Children that are named after attachments
/// of the model move with it.
/// </summary>
public sealed class AnimationPlayer : Component
{
    // Limits for the playback speed of walk cycles, relative to the clip's own.
    private const float SlowestSteps = 0.4f, FastestSteps = 2f;

    private static readonly List<AnimationPlayer> s_all = [];
    private static readonly HashSet<(string Figure, string Clip)> s_missing = [];
    private static float s_lastStart;

    [NotCopied]
    private readonly List<string> _stopped = [];

    [NotCopied]
    private readonly List<(Transform Child, Attachment Hold)> _hanging = [];

    private AnimationState[]? _states;
    private AnimationState? _state;

    [NotCopied]
    private FigureRenderer? _figure;

    [NotCopied]
    private float _fadeSeconds;

    [NotCopied]
    private Vector3 _place;

    // Where each joint is, and where it was when the present clip began.
    [NotCopied]
    private JointPose[] _pose = [], _before = [];

    /// <summary>Raised with the name of a clip that has ended, was replaced or was stopped: in the same frame, but never inside the call that did it.</summary>
    public event Action<string>? Stopped;

    /// <summary>The clip that plays when no other does.</summary>
    public string DefaultClip { get; set; } = "idle";

    public bool IsPlaying => _state is { IsPlaying: true };

    /// <summary>The clip that plays now, or null.</summary>
    public AnimationState? Current => IsPlaying ? _state : null;

    /// <summary>What there is to know and to set about the clip of this name; null when the figure has none.</summary>
    public AnimationState? GetState(string name)
    {
        foreach (AnimationState state in _states ??= Prepare())
        {
            if (state.Name == name)
            {
                return state;
            }
        }
        return null;
    }

    public void Play() => Play(DefaultClip);

    /// <inheritdoc cref="CrossFade"/>
    public void Play(string name) => CrossFade(name, 0f);

    /// <summary>
    /// Plays a clip from its beginning, blended in from the present pose. A loop that plays already goes on.
    /// A missing clip is logged and counts as stopped, so that callers do not wait for its end forever.
    /// </summary>
    public void CrossFade(string name, float seconds)
    {
        if (GetState(name) is not { } next)
        {
            _stopped.Add(name);
            string figure = _figure == null || _figure.Model == null ? Name : _figure.Model.Name;
            if (s_missing.Add((figure, name)))
            {
                Log.Warning($"The figure '{figure}' has no clip '{name}'.");
            }
        }
        else if (next is not { IsPlaying: true, Loops: true })
        {
            Begin(next, seconds);
        }
    }

    /// <summary>Lets the figure stand still as it is.</summary>
    public void Stop()
    {
        if (_state is { IsPlaying: true } state)
        {
            state.IsPlaying = false;
            _stopped.Add(state.Name);
        }
    }

    /// <summary>Moves all figures on.</summary>
    internal static void AdvanceAll(float seconds)
    {
        for (int i = 0; i < s_all.Count; i++)
        {
            s_all[i].Advance(seconds);
        }
    }

    protected override void Awake() => _states ??= Prepare();

    protected override void OnEnable()
    {
        s_all.Add(this);
        if (!IsPlaying && GetState(DefaultClip) is { } state)
        {
            Begin(state, 0f);
            // Start idle clips at different times, or figures that appear together move in unison.
            s_lastStart = (s_lastStart + 0.382f) % 1f;
            state.NormalizedTime = state.Loops ? s_lastStart : 0f;
        }
    }

    protected override void OnDisable()
    {
        s_all.Remove(this);
        Stop();
        TellStopped();
    }

    private AnimationState[] Prepare()
    {
        _figure = GetComponent<FigureRenderer>();
        if (_figure == null || _figure.Model == null)
        {
            return [];
        }
        Model model = _figure.Model;
        int joints = model.Joints.Length;
        (_pose, _before, _figure.Pose) = (new JointPose[joints], new JointPose[joints], new Matrix4x4[joints]);
        foreach (Attachment hold in model.Attachments)
        {
            Transform? child = Transform.Find(hold.Name);
            if (hold.Joint >= 0 && child != null)
            {
                _hanging.Add((child, hold));
            }
        }
        return [.. model.Clips.Select(static clip => new AnimationState(clip))];
    }

    private void Begin(AnimationState next, float fadeSeconds)
    {
        if (_state is { } last && last != next)
        {
            Stop();
            last.Weight = 0f;
        }
        // The clip begins again, so its earlier stop must no longer be reported.
        _stopped.Remove(next.Name);
        _fadeSeconds = _state is null ? 0f : fadeSeconds;
        _pose.CopyTo(_before, 0);
        (next.Time, next.Weight, next.IsPlaying) = (0f, 0f, true);
        _state = next;
    }

    private void Advance(float seconds)
    {
        if (_state is { } state && (state.IsPlaying || state.Weight < 1f))
        {
            state.Weight = _fadeSeconds > 0f ? MathF.Min(state.Weight + seconds / _fadeSeconds, 1f) : 1f;
            if (state.IsPlaying && state.Advance(seconds * Steps(state.Clip, seconds)))
            {
                Stop();
            }
            Show(state);
        }
        TellStopped();
    }

    /// <summary>The playback speed that fits the distance covered since the last frame; 1 for running on the spot.</summary>
    private float Steps(Clip clip, float seconds)
    {
        if (clip.Pace == 0f)
        {
            return 1f;
        }
        Vector3 way = Transform.Position - _place;
        _place += way;
        float steps = MathF.Sqrt(way.X * way.X + way.Z * way.Z) / (clip.Pace * Transform.WorldScale.Z * seconds);
        return steps > 0.01f ? Math.Clamp(steps, SlowestSteps, FastestSteps) : 1f;
    }

    private void Show(AnimationState state)
    {
        state.Clip.Sample(state.Time, _pose);
        if (state.Weight < 1f)
        {
            float part = state.Weight * state.Weight * (3f - 2f * state.Weight);
            for (int i = 0; i < _pose.Length; i++)
            {
                _pose[i] = JointPose.Between(_before[i], _pose[i], part);
            }
        }
        Matrix4x4[] moves = _figure!.Pose;
        _figure.Model!.Bend(_pose, moves);
        foreach ((Transform child, Attachment hold) in _hanging)
        {
            hold.Move(child, moves[hold.Joint]);
        }
    }

    private void TellStopped()
    {
        // Clips that handlers stop here are reported in the next frame.
        for (int left = _stopped.Count; left > 0 && _stopped.Count > 0; left--)
        {
            string name = _stopped[0];
            _stopped.RemoveAt(0);
            try
            {
                Stopped?.Invoke(name);
            }
            catch (Exception failure)
            {
                Log.Error(failure, $"What waited for the end of '{name}' on '{Name}'");
            }
        }
    }
}
