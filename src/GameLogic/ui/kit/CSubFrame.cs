namespace GameLogic.UI.Kit;

/// <summary>The place on a panel that shows one of several sub-panels.</summary>
public class CSubFrame : Component
{
    private Frame[] m_Frames = [];

    /// <summary>The first entry with this number, or none.</summary>
    public Frame? GetFrameByIndex(int index) => Array.Find(m_Frames, frame => frame.SubIndex == index);
}

/// <summary>A sub-panel by number.</summary>
[Serializable]
public class Frame
{
    public int SubIndex;

    /// <summary>The name of the sub-panel's script and template.</summary>
    public string FrameName = "";
}
