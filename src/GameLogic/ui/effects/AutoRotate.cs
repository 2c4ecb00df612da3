using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>Turns an object for as long as it is told to.</summary>
public class AutoRotate : Component
{
    /// <summary>Degrees about each of the object's axes, for one physics step.</summary>
    public Vector3 rotate = Vector3.UnitZ;

    public float Speed = 1f;
    public bool Reverse;

    public bool Rotating { get; set; }

    public void StartRotate() => Rotating = true;

    public void StopRotate() => Rotating = false;

    /// <summary>Stops the turning about the z axis for good, and turns once more about the others.</summary>
    public void StopRotateAndReset()
    {
        rotate.Z = 0f;
        Rotating = false;
        Transform.Rotate(rotate);
    }

    protected override void FixedUpdate()
    {
        if (Rotating)
        {
            Transform.Rotate(rotate * Speed * (Reverse ? 1f : -1f));
        }
    }
}
