using System.Numerics;

namespace GameLogic.Client;

/// <summary>Shakes the picture, less and less.</summary>
public class CameraShake : CameraBase
{
    private CameraController? m_controller;
    private float shakeStrength;
    private float rate;

    protected override void OnAwake() => m_controller = GetComponent<CameraController>();

    protected override void RecivedEvent(VarStore store) => (shakeStrength, rate) = (store.GetFloat(), store.GetFloat());

    protected override void DoLateUpdate(float factor)
    {
        (float sin, float cos) = MathF.SinCos(rate * factor);
        Shake(new Vector3(sin, cos, 0f) * (shakeStrength * (1f - factor)));
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Shake(Vector3.Zero);
    }

    private void Shake(Vector3 offset)
    {
        if (m_controller != null)
        {
            m_controller.ShakePos(offset);
        }
    }
}
