namespace GameLogic.UI.Kit;

/// <summary>A toggle that its group knows by a number.</summary>
public class CToggle : Toggle
{
    public enum ToggleTransition
    {
        None,
        Fade,
    }

    /// <summary>Whether the main mark appears at once or fades in.</summary>
    public ToggleTransition toggleTransition { get; set; } = ToggleTransition.Fade;

    /// <summary>The sound when the player switches it; 0 for none.</summary>
    [RowOf(typeof(SoundInfo))]
    public int m_soundId { get; set; }

    /// <summary>The toggle's number in its group. It may be negative, and several toggles may share it.</summary>
    public int ToggleIndex { get; set; }

    public Signal<bool> onValueChanged => Changed;

    public bool isOn
    {
        get => IsOn;
        set => IsOn = value;
    }

    public CToggleGroup? group
    {
        get => Group as CToggleGroup;
        set => Group = value;
    }

    public Graphic? graphic
    {
        get => Mark;
        set => Mark = value;
    }

    public List<Graphic> checks => Checks;

    public List<Graphic> checkbacks => CheckBacks;

    public void SetToggleIndex(int index) => ToggleIndex = index;

    protected override void Switch()
    {
        base.Switch();
        if (IsUsable && m_soundId != 0)
        {
            SoundSystem.Ins.PlayUIAudio(m_soundId);
        }
    }

    protected override void Show(bool atOnce)
    {
        if (Mark != null)
        {
            base.Show(atOnce || toggleTransition == ToggleTransition.None);
        }
    }
}
