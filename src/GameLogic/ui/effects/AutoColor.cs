namespace GameLogic.UI.Effects;

/// <summary>Lets an image or a text change between two colours.</summary>
public class AutoColor : AutoTint<AutoColor>
{
    public Color FormColor;
    public Color ToColor;

    protected override void Show(float value) => mGraphic!.Color = Color.Lerp(FormColor, ToColor, Maths.Clamp01(value));

    protected override void ShowEnd(bool isBack) => Show(isBack ? 0f : 1f);
}
