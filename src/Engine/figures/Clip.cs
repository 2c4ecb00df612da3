using System.Numerics;

namespace Velmora.Engine;

/// <summary>The place of a joint, seen from the one that it hangs on.</summary>
public record struct JointPose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public readonly Matrix4x4 ToMatrix()
    {
        Matrix4x4 matrix = Matrix4x4.CreateFromQuaternion(Rotation);
        (matrix.M11, matrix.M12, matrix.M13) = (matrix.M11 * Scale.X, matrix.M12 * Scale.X, matrix.M13 * Scale.X);
        (matrix.M21, matrix.M22, matrix.M23) = (matrix.M21 * Scale.Y, matrix.M22 * Scale.Y, matrix.M23 * Scale.Y);
        (matrix.M31, matrix.M32, matrix.M33) = (matrix.M31 * Scale.Z, matrix.M32 * Scale.Z, matrix.M33 * Scale.Z);
        matrix.Translation = Position;
        return matrix;
    }

    /// <summary>Interpolates between two poses that are not far apart.</summary>
    public static JointPose Between(in JointPose a, in JointPose b, float part) => new(
        Vector3.Lerp(a.Position, b.Position, part), Quaternion.Lerp(a.Rotation, b.Rotation, part), Vector3.Lerp(a.Scale, b.Scale, part));
}

/// <summary>A movement of a body: its poses at even distances in time.</summary>
public sealed class Clip(string name, bool loops, int jointCount, JointPose[] poses)
{
    public const float PosesPerSecond = 30f;

    private readonly int _last = poses.Length / jointCount - 1;

    public string Name { get; } = name;

    /// <summary>Whether it begins again at its end, with the same pose.</summary>
    public bool Loops { get; } = loops;

    /// <summary>How many units a second the body has to go so that its feet stay where they stand; 0 when they say nothing about it.</summary>
    public float Pace { get; init; }

    /// <summary>In seconds.</summary>
    public float Length => _last / PosesPerSecond;

    /// <summary>One pose after the other, each a place for every joint.</summary>
    internal JointPose[] Poses { get; } = poses;

    /// <summary>The pose at a time in seconds, as a place for each joint.</summary>
    public void Sample(float time, Span<JointPose> pose)
    {
        float at = Math.Clamp(time * PosesPerSecond, 0f, _last);
        int first = Math.Min((int)at, Math.Max(_last - 1, 0));
        ReadOnlySpan<JointPose> a = Poses.AsSpan(first * pose.Length, pose.Length);
        ReadOnlySpan<JointPose> b = Poses.AsSpan(Math.Min(first + 1, _last) * pose.Length, pose.Length);
        for (int i = 0; i < pose.Length; i++)
        {
            pose[i] = JointPose.Between(a[i], b[i], at - first);
        }
    }
}
