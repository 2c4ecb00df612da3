namespace GameLogic.UI.Kit;

public class CButton : Button
{
    /// <summary>Raised by a tap.</summary>
    public Signal onClick => Clicked;
}
