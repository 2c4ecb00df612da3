namespace GameLogic.UI.Kit;

/// <summary>What a panel's template says about the whole panel.</summary>
public class CPanel : Component
{
    /// <summary>Whether the world's camera rests while the panel is shown, because nothing of the world can be seen.</summary>
    public bool m_DisableScene;

    /// <summary>Whether the panels behind give way while this one is shown.</summary>
    public bool m_DisaleRendererOther;

    /// <summary>How many steps of depth the panel's own canvases take.</summary>
    public short m_ChildDeep;

    /// <summary>Whether a panel of no special kind takes its instance along when it is destroyed.</summary>
    public bool m_destroy = true;

    // The sounds with which the player hears it open and close; 0 for none.
    [RowOf(typeof(SoundInfo))] public int m_openSound, m_closeSound;

    /// <summary>A jingle that starts when the panel opens and plays to its end, even if the panel closes before; 0 for none.</summary>
    [RowOf(typeof(SoundInfo))] public int m_tune;
}
