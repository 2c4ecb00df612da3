namespace GameLogic.UI.Kit;

/// <summary>Switches a part of an effect on some time after the effect has begun.</summary>
public class DelayedPart : Component
{
    private float m_elapsed;

    /// <summary>What is switched: an object below this one.</summary>
    public SceneObject? Part { get; set; }

    public float Delay { get; set; }

    /// <summary>Lets the delay begin again.</summary>
    public void Restart()
    {
        m_elapsed = 0f;
        Switch(false);
        Enabled = true;
    }

    /// <summary>Switches the part off until the next beginning.</summary>
    public void Stop()
    {
        Switch(false);
        Enabled = false;
    }

    protected override void OnEnable() => Restart();

    protected override void Update()
    {
        m_elapsed += Time.Delta;
        if (m_elapsed >= Delay)
        {
            Switch(true);
            Enabled = false;
        }
    }

    private void Switch(bool isOn)
    {
        if (Part != null)
        {
            Part.SetActive(isOn);
        }
    }
}
