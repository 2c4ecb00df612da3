using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Inverse kinematics of legs: bends them so that the feet are where they should stand, wherever the body has gone.</summary>
internal static class Legs
{
    /// <param name="pose">The places of all joints; those of the leg are changed.</param>
    /// <param name="foot">The joint that stands. The two above it are the knee and the hip.</param>
    /// <param name="target">Where it should be in the body.</param>
    /// <param name="turn">How it is turned there.</param>
    public static void Stand(JointPose[] pose, Dictionary<Joint, int> numbers, Joint foot, Vector3 target, Quaternion turn)
    {
        Joint knee = foot.Parent!, hip = knee.Parent!;
        ref JointPose hipPose = ref pose[numbers[hip]], kneePose = ref pose[numbers[knee]];
        (Vector3 from, Quaternion above) = (hipPose.Position, Quaternion.Identity);
        // The outermost joint moves the whole figure, the floor under its feet included.
        for (Joint at = hip.Parent!; at.Parent is not null; at = at.Parent)
        {
            JointPose place = pose[numbers[at]];
            from = place.Position + Vector3.Transform(from * place.Scale, place.Rotation);
            above = place.Rotation * above;
        }

        Vector3 whole = knee.At + foot.At, bend = knee.At - whole * (Vector3.Dot(knee.At, whole) / whole.LengthSquared());
        bend = Vector3.Normalize(bend.Length() > 0.02f * whole.Length() ? bend : Vector3.UnitZ);
        float upper = knee.At.Length(), lower = foot.At.Length();
        float distance = Math.Clamp((target - from).Length(), MathF.Abs(upper - lower) + 0.001f, (upper + lower) * 0.999f);
        Vector3 way = Vector3.Normalize(target - from), aside = Vector3.Transform(bend, above);
        aside = Vector3.Normalize(aside - way * Vector3.Dot(aside, way));

        float cos = (upper * upper + distance * distance - lower * lower) / (2f * upper * distance);
        Vector3 toKnee = (way * cos + aside * MathF.Sqrt(MathF.Max(1f - cos * cos, 0f))) * upper;
        Vector3 axis = Vector3.Cross(whole, bend), newAxis = Vector3.Cross(way, aside);
        Quaternion thigh = Turn(knee.At, axis, toKnee, newAxis), shin = Turn(foot.At, axis, way * distance - toKnee, newAxis);
        hipPose.Rotation = Quaternion.Conjugate(above) * thigh;
        kneePose.Rotation = Quaternion.Conjugate(thigh) * shin;
        pose[numbers[foot]].Rotation = Quaternion.Conjugate(shin) * turn;
    }

    /// <summary>The rotation that brings a direction and an axis across it to new ones.</summary>
    private static Quaternion Turn(Vector3 way, Vector3 axis, Vector3 newWay, Vector3 newAxis) =>
        Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(Matrix4x4.Transpose(Frame(way, axis)) * Frame(newWay, newAxis)));

    private static Matrix4x4 Frame(Vector3 way, Vector3 axis)
    {
        (way, axis) = (Vector3.Normalize(way), Vector3.Normalize(axis));
        Vector3 third = Vector3.Cross(way, axis);
        return new Matrix4x4(way.X, way.Y, way.Z, 0f, axis.X, axis.Y, axis.Z, 0f, third.X, third.Y, third.Z, 0f, 0f, 0f, 0f, 1f);
    }
}
