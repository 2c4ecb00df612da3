namespace GameLogic.UI.Kit;

/// <summary>Toggles that exclude each other and are chosen by their numbers: tabs, orders of sorting.</summary>
public class CToggleGroup : ToggleGroup
{
    public CToggleGroup() => TurnedOn.Add(toggle => OnNotifyToggleOnEvent.Raise((CToggle)toggle));

    /// <summary>Raised with the toggle that was turned on; twice when the group turns on one that was off.</summary>
    public Signal<CToggle> OnNotifyToggleOnEvent { get; } = new();

    public bool allowSwitchOff
    {
        get => AllowSwitchOff;
        set => AllowSwitchOff = value;
    }

    /// <summary>The number of the first toggle that is on, or -1.</summary>
    public int selectToggleIndex => selectIndex < 0 ? -1 : ((CToggle)Toggles[selectIndex]).ToggleIndex;

    /// <summary>The place in the group of the first toggle that is on, or -1.</summary>
    public int selectIndex
    {
        get
        {
            for (int i = 0; i < Toggles.Count; i++)
            {
                if (Toggles[i].IsOn)
                {
                    return i;
                }
            }
            return -1;
        }
    }

    /// <summary>The toggles that are on.</summary>
    public List<CToggle> ActiveToggles() => [.. Toggles.Cast<CToggle>().Where(static toggle => toggle.IsOn)];

    /// <summary>Turns on the toggle with this number; without one nothing changes.</summary>
    public void SelectedIndex(int index)
    {
        foreach (Toggle toggle in Toggles.ToArray())
        {
            if (((CToggle)toggle).ToggleIndex == index)
            {
                TurnOn(toggle);
            }
        }
    }

    /// <summary>Turns on the toggle at this place in the group; without one nothing changes.</summary>
    public void SetIndex(int idx)
    {
        if (idx >= 0 && idx < Toggles.Count)
        {
            TurnOn(Toggles[idx]);
        }
    }

    private void TurnOn(Toggle toggle)
    {
        toggle.IsOn = true;
        NotifyToggleOn(toggle);
    }
}
