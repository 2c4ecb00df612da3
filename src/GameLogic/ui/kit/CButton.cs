namespace GameLogic.UI.Kit;

public class CButton : Button
{
    /// <summary>Raised by a tap.</summary>
    public Signal onClick => Clicked;

    /// <summary>The sound of a tap; 0 for none.</summary>
    public int m_soundId { get; set; }

    /// <summary>Whether the button looks the same under the finger, as large areas should.</summary>
    public bool isStill { get; set; }

    protected override bool GivesWay => !isStill;

    public override void Click()
    {
        // First, so that it gives way to the sound of what the tap does.
        if (IsUsable && m_soundId != 0)
        {
            SoundSystem.Ins.PlayUIAudio(m_soundId);
        }
        base.Click();
    }
}
