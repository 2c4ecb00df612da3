using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>What a key can set of a joint.</summary>
internal enum Way
{
    /// <summary>Degrees.</summary>
    Turn,
    Shift,
    Size,
}

/// <summary>
/// A movement as it is described: values for joints at parts of its time. What belongs to a left joint is written as if it
/// were the right one.
/// </summary>
internal sealed class Move
{
    private readonly Dictionary<(string Joint, int Side, Way Way), Track> _tracks = [];

    public static readonly Move None = new("") { Length = 1f };

    private Move(string name) => Name = name;

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; private set; }

    public bool Loops { get; private set; }

    /// <summary>Whether the body stays in the last pose.</summary>
    public bool Holds { get; private set; }

    /// <summary>Whether the body may sink below the floor.</summary>
    public bool Sinks { get; private set; }

    /// <summary>The air that blows against loose parts, as when running.</summary>
    public Vector3 Wind { get; private set; }

    /// <summary>Reads a clip with its keys.</summary>
    /// <param name="stance">How the body stands. Turns come on top of that, unless the clip says that they are whole.</param>
    /// <param name="usual">The clip of this name that it changes: joints without keys here move as they do there.</param>
    public static Move ReadClip(Node node, Rig rig, Move stance, Move? usual)
    {
        usual ??= None;
        Move move = new(node.Read("name", ""))
        {
            Length = MathF.Max(node.Read("length", usual.Length), 1f / Clip.PosesPerSecond),
            Loops = node.Read("loops", usual.Loops),
            Holds = node.Read("holds", usual.Holds),
            Sinks = node.Read("sinks", usual.Sinks),
            Wind = node.Read("wind", usual.Wind),
        };
        // The second half of a step is the first one with left and right exchanged.
        bool isStep = node.Read("steps", false), isWhole = node.Read("whole", false);
        foreach (Node key in node.Children)
        {
            if (key.Name == "Key")
            {
                move.ReadKey(key, rig, key.Read("at", 0f), isStep);
            }
            else
            {
                key.Report($"A clip consists of keys, not of '{key.Name}'.");
            }
        }
        node.ReportUnread();
        foreach ((var what, Track track) in move._tracks)
        {
            track.IsWhole = isWhole && what.Way == Way.Turn;
            if (!move.Loops)
            {
                track.Close(track.IsWhole && stance._tracks.TryGetValue(what, out Track? stand) ? stand.At(0f, false) : Rest(what.Way), move.Holds);
            }
        }
        foreach ((var what, Track track) in usual._tracks)
        {
            move._tracks.TryAdd(what, track);
        }
        return move;
    }

    /// <summary>Reads how a body stands, from which all of its movements begin.</summary>
    public static Move ReadStance(Node node, Rig rig)
    {
        Move stance = new("");
        stance.ReadKey(node, rig, 0f, isStep: false);
        return stance;
    }

    /// <summary>The value at a part of the time, from 0 to 1.</summary>
    public Vector3 At(Joint joint, Way way, float time)
    {
        if (!_tracks.TryGetValue((joint.Name, joint.Side, way), out Track? track))
        {
            return Rest(way);
        }
        Vector3 value = track.At(time, Loops);
        return joint.Side < 0 ? Mirror(value, way) : value;
    }

    /// <summary>How a joint is turned at a part of the time, if the body else stands like this.</summary>
    public Quaternion Turn(Joint joint, float time, Move stance)
    {
        Quaternion own = Maths.Euler(At(joint, Way.Turn, time));
        bool isWhole = _tracks.TryGetValue((joint.Name, joint.Side, Way.Turn), out Track? track) && track.IsWhole;
        return isWhole ? own : Maths.Euler(stance.At(joint, Way.Turn, 0f)) * own;
    }

    private static Vector3 Rest(Way way) => way == Way.Size ? Vector3.One : Vector3.Zero;

    private static Vector3 Mirror(Vector3 value, Way way) => value * way switch
    {
        Way.Turn => new Vector3(1f, -1f, -1f),
        Way.Shift => new Vector3(-1f, 1f, 1f),
        _ => Vector3.One,
    };

    private void ReadKey(Node key, Rig rig, float time, bool isStep)
    {
        Ease ease = key.Read("ease", Ease.Unset);
        foreach (string attribute in key.Unread.ToArray())
        {
            string[] words = attribute.Split('.');
            Way way = words.Length == 1 ? Way.Turn : words[1] == "size" ? Way.Size : Way.Shift;
            Joint[] joints = [.. rig.Find(words[0])];
            if (joints.Length == 0 || words.Length > 2 || (way == Way.Shift && words[1] != "at"))
            {
                continue;
            }
            Vector3 value = key.Read(attribute, Vector3.Zero);
            foreach (Joint joint in joints)
            {
                Add(joint.Name, joint.Side, time, value);
                if (isStep)
                {
                    Add(joint.Name, -joint.Side, time + 0.5f, joint.Side == 0 ? Mirror(value, way) : value);
                }
            }

            void Add(string joint, int side, float at, Vector3 value)
            {
                if (!_tracks.TryGetValue((joint, side, way), out Track? track))
                {
                    _tracks[(joint, side, way)] = track = new Track();
                }
                track.Add(at > 1f ? at - 1f : at, value, ease);
            }
        }
        key.ReportUnread();
    }
}
