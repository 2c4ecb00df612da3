using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>Lets an object grow and shrink.</summary>
public class AutoScaleMono() : AutoPulse<AutoScaleMono>(0.6f, 1.06f, 1f)
{
    protected override void Show(float value) => Transform.LocalScale = new Vector3(value);

    protected override void ShowEnd(bool isBack) => Show(isBack ? 1f : maxScale);
}
