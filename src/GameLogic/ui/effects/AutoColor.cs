namespace GameLogic.UI.Effects;

/// <summary>Lets an image or a text change between two colours.</summary>
public class AutoColor() : AutoPulse<AutoColor>(1f, 1.06f, 0.1f)
{
    public Color FormColor;
    public Color ToColor;

    private Graphic? mGraphic;

    protected override bool CanSwing => mGraphic != null;

    public void SetMaxAlpha()
    {
        if (mGraphic != null)
        {
            Show(1f);
        }
    }

    protected override void Start() => mGraphic = GetComponent<Graphic>();

    protected override void Show(float value) => mGraphic!.Color = Color.Lerp(FormColor, ToColor, Maths.Clamp01(value));

    protected override void ShowEnd(bool isBack) => Show(isBack ? 0f : 1f);
}
