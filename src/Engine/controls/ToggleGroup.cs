namespace Velmora.Engine;

/// <summary>Toggles of which one at most is on: tabs, choices. Enabled toggles register themselves.</summary>
public class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether all toggles may be off at once.</summary>
    public bool AllowSwitchOff { get; set; }

    /// <summary>The toggles in the order in which they were enabled.</summary>
    public IReadOnlyList<Toggle> Toggles => _toggles;

    /// <summary>Raised with the toggle that was turned on.</summary>
    public Signal<Toggle> TurnedOn { get; } = new();

    public bool AnyTogglesOn => Active != null;

    /// <summary>The toggle that is on, or null.</summary>
    public Toggle? Active => _toggles.Find(static toggle => toggle.IsOn);

    public void SetAllTogglesOff()
    {
        bool before = AllowSwitchOff;
        AllowSwitchOff = true;
        foreach (Toggle toggle in _toggles.ToArray())
        {
            toggle.IsOn = false;
        }
        AllowSwitchOff = before;
    }

    /// <summary>Turns all other toggles off and raises <see cref="TurnedOn"/>.</summary>
    public void NotifyToggleOn(Toggle toggle)
    {
        if (!_toggles.Contains(toggle))
        {
            throw new ArgumentException($"Toggle {toggle} is not part of ToggleGroup {this}");
        }
        foreach (Toggle other in _toggles.ToArray())
        {
            if (other != toggle)
            {
                other.IsOn = false;
            }
        }
        TurnedOn.Raise(toggle);
    }

    internal void Register(Toggle toggle)
    {
        if (!_toggles.Contains(toggle))
        {
            _toggles.Add(toggle);
        }
    }

    internal void Unregister(Toggle toggle) => _toggles.Remove(toggle);
}
