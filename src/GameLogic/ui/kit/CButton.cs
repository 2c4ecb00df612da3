namespace GameLogic.UI.Kit;

public class CButton : Button
{
    private double m_restsUntil;

    /// <summary>Raised by a tap.</summary>
    public Signal onClick => Clicked;

    /// <summary>The sound of a tap; 0 for none.</summary>
    [RowOf(typeof(SoundInfo))]
    public int m_soundId { get; set; }

    /// <summary>Whether the button does not shrink while pressed, as large areas should not.</summary>
    public bool isStill { get; set; }

    /// <summary>For how many seconds after a tap the button takes no other one: hasty taps ask the server once.</summary>
    public float rest { get; set; }

    protected override bool GivesWay => !isStill;

    public override void Click()
    {
        if (!IsUsable || Time.Real < m_restsUntil)
        {
            return;
        }
        m_restsUntil = Time.Real + rest;
        // Played first, so that a sound of what the click does replaces it.
        if (m_soundId != 0)
        {
            SoundSystem.Ins.PlayUIAudio(m_soundId);
        }
        base.Click();
    }
}
