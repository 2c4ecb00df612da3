using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// The services of prompts, apart from those of screens: going back never closes a prompt. <see cref="CommonUIHelper"/> has the
/// game's own; scripts may open theirs on the one that everybody shares, which ends with the player's stay.
/// </summary>
public class CommonService : UIService
{
    // Nothing happens in these; scripts may replace them.
    public override void Init()
    {
    }

    public void Reset()
    {
    }

    public void Close()
    {
    }
}
