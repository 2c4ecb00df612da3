namespace GameLogic.Client;

/// <summary>Turns its object about the upright axis.</summary>
public class Rotator : Component
{
    /// <summary>Degrees a second.</summary>
    public float rotateSpeed { get; set; }

    protected override void Update() => Transform.Rotation *= Maths.Euler(0f, rotateSpeed * Time.Delta, 0f);
}
