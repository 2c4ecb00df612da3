namespace GameLogic.UI.Effects;

/// <summary>Swings the colour of an image or a text.</summary>
public abstract class AutoTint<T>() : AutoPulse<T>(1f, 1.06f, 0.1f) where T : AutoTint<T>
{
    protected Graphic? mGraphic;

    protected override bool CanSwing => mGraphic != null;

    public void SetMaxAlpha()
    {
        if (mGraphic != null)
        {
            Show(1f);
        }
    }

    protected override void Start() => mGraphic = GetComponent<Graphic>();
}
