using System.Numerics;

namespace GameLogic.UI;

/// <summary>Sways a camera or a figure as the device is tilted, where the configuration wants it.</summary>
public class GyroControl : Component
{
    /// <summary>Whether a panel to try the values out is shown.</summary>
    public static bool Show;

    /// <summary>What sways; without one, the object itself.</summary>
    public SceneObject? target;

    // The greatest tilt in degrees, how quickly it is reached, and degrees for each unit of acceleration.
    public float maxOffsetX = 10f;
    public float maxOffsetY = 10f;
    public float lerpFactorX = 5f;
    public float lerpFactorY = 5f;
    public float speedx = 1f;
    public float speedy = 1f;
    public bool UseRotateY = true;
    public bool UseRotateX = true;

    public float RotateX { get; private set; }

    public float RotateY { get; private set; }

    public bool OpenGyro { get; private set; } = true;

    public float GetX => Input.Acceleration.X;

    public float GetY => Input.Acceleration.Y;

    private Transform Target => target == null ? Transform : target.Transform;

    public void ResetCamera() => Target.Euler = new Vector3(-0.188f, 180f, 0f);

    protected override void Awake() => OpenGyro = Config.OpenGyro;

    protected override void LateUpdate()
    {
        if (!OpenGyro)
        {
            return;
        }
        if (UseRotateX)
        {
            RotateX = Maths.Lerp(RotateX, Math.Clamp(GetY * speedx, -maxOffsetX, maxOffsetX), Time.Delta * lerpFactorX);
        }
        if (UseRotateY)
        {
            RotateY = Maths.Lerp(RotateY, Math.Clamp(GetX * speedy, -maxOffsetY, maxOffsetY), Time.Delta * lerpFactorY);
        }
        Target.Euler = new Vector3(RotateX, 180f - RotateY, 0f);
    }

    protected override void OnGui()
    {
        if (!Show)
        {
            return;
        }
        Rect row = new(Screen.Size.X / 4, 10f, 200f, 40f);
        if (Gui.Button(row, "Reset"))
        {
            ResetCamera();
        }
        UseRotateX = Gui.Toggle(Down(ref row), UseRotateX, "UseRotateX");
        if (UseRotateX)
        {
            Tune(Down(ref row), "maxOffsetX:", ref maxOffsetX);
            Tune(Down(ref row), "lerpFactorX:", ref lerpFactorX);
            Tune(Down(ref row), "speedx:", ref speedx);
        }
        UseRotateY = Gui.Toggle(Down(ref row), UseRotateY, "UseRotateY");
        if (UseRotateY)
        {
            Tune(Down(ref row), "maxOffsetY:", ref maxOffsetY);
            Tune(Down(ref row), "lerpFactorY:", ref lerpFactorY);
            Tune(Down(ref row), "speedy:", ref speedy);
        }
        Gui.Label(Down(ref row), "eulerAngles:" + Target.Euler);
        Gui.Label(Down(ref row, 30f), "Input.acceleration:" + Input.Acceleration);
    }

    private static Rect Down(ref Rect row, float step = 50f) => row = row with { Y = row.Y + step };

    private static void Tune(Rect row, string name, ref float value)
    {
        string text = StringUtils.ToStringNonAlloc(value);
        Gui.Label(row, name + text);
        if (float.TryParse(Gui.TextField(row with { X = row.X + 100f }, text), out float typed))
        {
            value = typed;
        }
        value = Gui.HorizontalSlider(row with { X = row.X + 400f }, value, 0f, 100f);
    }
}
