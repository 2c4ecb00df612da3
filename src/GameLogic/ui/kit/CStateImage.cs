namespace GameLogic.UI.Kit;

/// <summary>Shows one of several sprites of its atlas by number.</summary>
public class CStateImage : CImage
{
    private string[] m_States = [];

    /// <summary>The number of the sprite that is shown, or -1.</summary>
    public int State
    {
        get => Array.IndexOf(m_States, CurSpriteName);
        set => ChangeSprite(m_States[value]);
    }
}
