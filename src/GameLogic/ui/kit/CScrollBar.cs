namespace GameLogic.UI.Kit;

public class CScrollBar : ScrollBar
{
    public Signal<float> onValueChanged => Changed;

    public float value
    {
        get => Value;
        set => Value = value;
    }
}
