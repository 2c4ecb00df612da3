namespace GameLogic.UI.Kit;

public class CButton : Button
{
    /// <summary>Raised by a tap.</summary>
    public Signal onClick => Clicked;

    /// <summary>Whether the button looks the same under the finger, as large areas should.</summary>
    public bool isStill { get; set; }

    protected override bool GivesWay => !isStill;
}
