namespace GameLogic.UI.Effects;

/// <summary>Lets an image or a text fade out and in.</summary>
public class AutoAlphaMono : AutoTint<AutoAlphaMono>
{
    protected override void Show(float value) => mGraphic!.Color = mGraphic.Color.WithAlpha(value);
}
