using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>Rocks an object about one of its axes.</summary>
public class AutoRotateMono() : AutoPulse<AutoRotateMono>(0.16f, 32f, 16f)
{
    public enum RotateLine
    {
        X,
        Y,
        Z,
    }

    public RotateLine rotateLine = RotateLine.Z;

    public float maxAngle
    {
        get => maxScale;
        set => maxScale = value;
    }

    public float minAngle
    {
        get => minScale;
        set => minScale = value;
    }

    public static void StartRotateAnimation(SceneObject? obj, float roundT, float maxAngle, float minAngle, int line)
    {
        AutoRotateMono? rocking = Begin(obj, (int)ContinueTime.FOREVER, roundT, maxAngle, minAngle);
        if (rocking != null)
        {
            rocking.rotateLine = (RotateLine)line;
        }
    }

    public static void StopRotateAnimation(SceneObject? obj)
    {
        AutoRotateMono? rocking = obj == null ? null : obj.GetComponent<AutoRotateMono>();
        if (rocking != null)
        {
            rocking.StopUpdate();
        }
    }

    protected override void Show(float value) => Transform.LocalEuler = rotateLine switch
    {
        RotateLine.X => new Vector3(value, 0f, 0f),
        RotateLine.Y => new Vector3(0f, value, 0f),
        RotateLine.Z => new Vector3(0f, 0f, value),
        _ => Vector3.Zero,
    };
}
