using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// The services of prompts. They are apart from those of screens, so that going back never closes a prompt.
/// <see cref="CommonUIHelper"/> has an instance for the game's own prompts; scripts may open theirs on the singleton, which is
/// emptied when the player goes back to the login.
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
