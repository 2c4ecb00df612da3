using System.Numerics;
using Velmora.Content.Models;
using Velmora.Engine;

namespace Velmora.Content.Puppets;

/// <summary>Reads the clips of a puppet: keyframes that rotate, move and scale its joints.</summary>
internal static class PuppetClips
{
    public static Clip Read(Node node, List<ModelJoint> joints)
    {
        string name = node.Read("name", "");
        bool loops = node.Read("loops", false);
        int last = Math.Max((int)MathF.Round(node.Read("length", 1f) * Clip.PosesPerSecond), 1);
        node.ReportUnread();
        Dictionary<string, Track> tracks = ReadKeys(node, joints, loops);

        JointPose[] poses = new JointPose[(last + 1) * joints.Count];
        for (int i = 0; i < poses.Length; i++)
        {
            (float time, ModelJoint joint) = (i / joints.Count / (float)last, joints[i % joints.Count]);
            Vector3 turn = At(joint.Name, Vector3.Zero), shift = At(joint.Name + ".at", Vector3.Zero), size = At(joint.Name + ".size", Vector3.One);
            Vector3 place = joint.Parent < 0 ? joint.Place : joint.Place - joints[joint.Parent].Place;
            // A drawing's angles grow clockwise.
            poses[i] = new JointPose(place + Drawing.ToWorld(new Vector2(shift.X, shift.Y)), Maths.Euler(0f, 0f, -turn.X), size);

            Vector3 At(string what, Vector3 rest) => tracks.TryGetValue(what, out Track? track) ? track.At(time, loops) : rest;
        }
        return new Clip(name, loops, joints.Count, poses);
    }

    private static Dictionary<string, Track> ReadKeys(Node node, List<ModelJoint> joints, bool loops)
    {
        Dictionary<string, Track> tracks = [];
        foreach (Node key in node.Children)
        {
            float time = key.Read("at", 0f);
            Ease ease = key.Read("ease", Ease.Unset);
            foreach (string what in key.Unread.ToArray())
            {
                string[] words = what.Split('.');
                if (joints.Exists(joint => joint.Name == words[0]) && words is [_] or [_, "at" or "size"])
                {
                    Vector3 value = words.Length == 1 ? new Vector3(key.Read(what, 0f)) : new Vector3(key.Read(what, Vector2.Zero), 1f);
                    tracks.TryAdd(what, new Track());
                    tracks[what].Add(time, value, ease);
                }
            }
            key.ReportUnread();
        }
        foreach ((string what, Track track) in tracks)
        {
            if (!loops)
            {
                track.Close(what.EndsWith(".size", StringComparison.Ordinal) ? Vector3.One : Vector3.Zero, holds: false);
            }
        }
        return tracks;
    }
}
