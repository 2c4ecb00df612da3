namespace GameLogic.UI.Kit;

public class CSlider : Slider
{
    public Signal<float> onValueChanged => Changed;

    public float value
    {
        get => Value;
        set => Value = value;
    }
}
