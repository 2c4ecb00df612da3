using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// How one puppet moves. Each of its tracks plays one movement, and they all add up: it can breathe and wave. Until it is
/// told something else it idles, if it knows how.
/// </summary>
public sealed class PuppetMotion
{
    /// <summary>In which a track passes from one movement to the next.</summary>
    private const float GlideSeconds = 0.2f;
    private const string Idle = "idle";

    private readonly Puppet _puppet;
    private readonly JointPose[] _rest;
    private readonly JointPose[] _pose;
    private readonly List<Track> _tracks = [];

    public PuppetMotion(Puppet puppet)
    {
        _puppet = puppet;
        ModelJoint[] joints = puppet.Body.Joints;
        _rest = [.. joints.Select(joint => new JointPose(joint.Parent < 0 ? joint.Place : joint.Place - joints[joint.Parent].Place, Quaternion.Identity, Vector3.One))];
        _pose = new JointPose[joints.Length];
        Moves = new Matrix4x4[joints.Length];
        if (Find(Idle) is not null)
        {
            Play(0, Idle, loops: true);
        }
        AddUp();
    }

    /// <summary>For every joint, from where it is in the body at rest to where it is now.</summary>
    internal Matrix4x4[] Moves { get; }

    /// <summary>Begins a movement in place of what the track played. One that does not loop stays in its last pose.</summary>
    public void Play(int track, string name, bool loops)
    {
        Clip? clip = Find(name);
        if (clip is null)
        {
            Log.Warning($"The puppet '{_puppet.Name}' has no movement '{name}'.");
        }
        while (_tracks.Count <= track)
        {
            _tracks.Add(new Track(_rest));
        }
        _tracks[track].Begin(clip, loops);
    }

    /// <summary>Ends what the track plays; its part of the pose goes back to rest.</summary>
    public void Stop(int track)
    {
        if (track < _tracks.Count)
        {
            _tracks[track].Begin(null, loops: false);
        }
    }

    /// <summary>The seconds that the track's movement takes, once; 0 when it plays none.</summary>
    public float Length(int track) => track >= 0 && track < _tracks.Count && _tracks[track].Clip is { } clip ? clip.Length : 0f;

    /// <summary>Moves on and says whether the puppet stands differently now.</summary>
    internal bool Advance(float seconds)
    {
        bool isMoved = false;
        foreach (Track track in _tracks)
        {
            isMoved |= track.Advance(seconds);
        }
        if (isMoved)
        {
            AddUp();
        }
        return isMoved;
    }

    private Clip? Find(string name) => Array.Find(_puppet.Body.Clips, clip => clip.Name == name);

    private void AddUp()
    {
        _rest.CopyTo(_pose, 0);
        foreach (Track track in _tracks)
        {
            for (int i = 0; i < _pose.Length; i++)
            {
                (JointPose all, JointPose own) = (_pose[i], track.Pose[i]);
                _pose[i] = new JointPose(all.Position + own.Position - _rest[i].Position, all.Rotation * own.Rotation, all.Scale * own.Scale);
            }
        }
        _puppet.Body.Bend(_pose, Moves);
    }

    private sealed class Track(JointPose[] rest)
    {
        private readonly JointPose[] _before = [.. rest];
        private bool _loops;
        private float _time;
        private float _weight = 1f;

        public Clip? Clip { get; private set; }

        public JointPose[] Pose { get; } = [.. rest];

        public void Begin(Clip? clip, bool loops)
        {
            Pose.CopyTo(_before, 0);
            (Clip, _loops, _time, _weight) = (clip, loops, 0f, 0f);
        }

        public bool Advance(float seconds)
        {
            float length = Clip is null ? 0f : Clip.Length;
            if (_weight >= 1f && (_time >= length || length == 0f))
            {
                return false;
            }
            _weight = MathF.Min(_weight + seconds / GlideSeconds, 1f);
            _time += seconds;
            _time = _loops && length > 0f ? _time % length : MathF.Min(_time, length);
            if (Clip is null)
            {
                rest.CopyTo(Pose, 0);
            }
            else
            {
                Clip.Sample(_time, Pose);
            }
            for (int i = 0; _weight < 1f && i < Pose.Length; i++)
            {
                Pose[i] = JointPose.Between(_before[i], Pose[i], _weight);
            }
            return true;
        }
    }
}
