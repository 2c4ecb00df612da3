namespace GameLogic.UI.Effects;

/// <summary>Lets an image or a text fade out and in.</summary>
public class AutoAlphaMono() : AutoPulse<AutoAlphaMono>(1f, 1.06f, 0.1f)
{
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

    protected override void Show(float value) => mGraphic!.Color = mGraphic.Color.WithAlpha(value);
}
