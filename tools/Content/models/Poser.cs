using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Turns the description of movements into poses of one body: feet stay on the floor, loose parts lag behind.</summary>
/// <param name="stride">How long the legs of this body are, compared with those of its skeleton.</param>
internal sealed class Poser(IReadOnlyList<Joint> joints, Move stance, float stride)
{
    private const float TimeStep = 1f / Clip.PosesPerSecond;

    private readonly Dictionary<Joint, int> _numbers = joints.Index().ToDictionary(static pair => pair.Item, static pair => pair.Index);

    /// <summary>The poses of a movement, from the first to the last, each a place for every joint.</summary>
    public JointPose[][] Play(Move move)
    {
        int last = Math.Max((int)MathF.Round(move.Length / TimeStep), 1);
        JointPose[][] poses = [.. Enumerable.Range(0, last + 1).Select(i => Pose(move, i / (float)last))];
        foreach (Joint joint in joints.Where(static joint => joint.Sway > 0f))
        {
            Sway(poses, joint, move);
        }
        return poses;
    }

    /// <summary>Where each joint is in the body, all turns, shifts and sizes included.</summary>
    public Matrix4x4[] Places(JointPose[] pose)
    {
        Matrix4x4[] places = new Matrix4x4[joints.Count];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = joints[i].Parent is { } parent ? pose[i].ToMatrix() * places[_numbers[parent]] : pose[i].ToMatrix();
        }
        return places;
    }

    /// <summary>How fast the feet go backward while they are on the floor, in units a second; 0 for bodies that stay where they are.</summary>
    public float Pace(JointPose[][] poses)
    {
        const float Lifted = 0.03f, Standing = 0.5f;
        List<float> speeds = [];
        foreach (Joint foot in joints.Where(static joint => joint.Stands))
        {
            Vector3[] way = [.. poses.Select(pose => Places(pose)[_numbers[foot]].Translation)];
            float floor = way.Min(static place => place.Y) + Lifted;
            speeds.AddRange(way.Zip(way.Skip(1)).Where(step => step.First.Y < floor && step.Second.Y < floor).Select(static step => (step.First.Z - step.Second.Z) / TimeStep));
        }
        speeds.Sort();
        return speeds.Count > 0 && speeds[speeds.Count / 2] > Standing ? speeds[speeds.Count / 2] : 0f;
    }

    private JointPose[] Pose(Move move, float time)
    {
        JointPose[] pose = new JointPose[joints.Count];
        for (int i = 0; i < pose.Length; i++)
        {
            Joint joint = joints[i];
            Vector3 shift = joint.Stands ? Vector3.Zero : Shift(joint);
            pose[i] = new JointPose(joint.At + shift, Turn(joint), stance.At(joint, Way.Size, 0f) * move.At(joint, Way.Size, time));
        }
        foreach (Joint foot in joints.Where(static joint => joint.Stands))
        {
            Legs.Stand(pose, _numbers, foot, foot.Place + Shift(foot), Turn(foot));
        }
        return pose;

        Vector3 Shift(Joint joint) => (stance.At(joint, Way.Shift, 0f) + move.At(joint, Way.Shift, time)) * stride;

        Quaternion Turn(Joint joint) => move.Turn(joint, time, stance);
    }

    /// <summary>Lets a loose part lag behind the body, swing past and settle, as a weight on a spring does.</summary>
    private void Sway(JointPose[][] poses, Joint joint, Move move)
    {
        const int StepsPerPose = 8;
        int number = _numbers[joint], above = _numbers[joint.Parent!], last = poses.Length - 1;
        (Vector3 Hinge, Vector3 Weight, Quaternion Above)[] stiff = [.. poses.Select(pose =>
        {
            Matrix4x4 parent = Places(pose)[above];
            return (Vector3.Transform(pose[number].Position, parent), Vector3.Transform(joint.Weight, pose[number].ToMatrix() * parent), Turned(pose, joint.Parent!));
        })];
        float reach = joint.Weight.Length(), pull = float.Lerp(30f, 8f, joint.Sway), drag = pull * 0.7f;
        Vector3 at = stiff[0].Weight, speed = Vector3.Zero;
        // A loop goes round until it swings into itself.
        for (int round = move.Loops ? -3 : 0; round <= 0; round++)
        {
            for (int i = 0; i <= last; i++)
            {
                (Vector3 hinge, Vector3 weight, Quaternion parent) = stiff[i];
                if (round == 0)
                {
                    // What follows begins at rest.
                    float calm = move.Loops || move.Holds ? 1f : MathF.Min((last - i) / (last * 0.25f), 1f);
                    Quaternion swing = Quaternion.Slerp(Quaternion.Identity, Between(weight - hinge, at - hinge), calm);
                    poses[i][number].Rotation = Quaternion.Normalize(Quaternion.Conjugate(parent) * swing * parent * poses[i][number].Rotation);
                }
                Vector3 next = stiff[Math.Min(i + 1, last)].Weight;
                for (int step = 0; step < StepsPerPose && i < last; step++)
                {
                    float time = (i + step / (float)StepsPerPose) / last;
                    // Cloth flutters in the wind. Whole waves make a loop meet its beginning.
                    float flutter = 1f + 0.4f * MathF.Sin(MathF.Tau * MathF.Round(move.Length * 3f) * time + number);
                    Vector3 target = Vector3.Lerp(weight, next, (step + 1f) / StepsPerPose) + move.Wind * (joint.Sway * reach * flutter);
                    speed += ((target - at) * pull * pull - speed * drag) * (TimeStep / StepsPerPose);
                    at += speed * (TimeStep / StepsPerPose);
                }
            }
        }
        if (move.Loops)
        {
            poses[last][number] = poses[0][number];
        }
    }

    private Quaternion Turned(JointPose[] pose, Joint joint)
    {
        Quaternion turn = pose[_numbers[joint]].Rotation;
        return joint.Parent is { } parent ? Turned(pose, parent) * turn : turn;
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        (from, to) = (Maths.Normalize(from), Maths.Normalize(to));
        Vector3 axis = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(axis, 1f + MathF.Max(Vector3.Dot(from, to), -0.9f)));
    }
}
