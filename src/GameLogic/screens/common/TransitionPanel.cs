using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Covers everything while the whole game changes behind it.</summary>
public class TransitionPanel() : SharpIPanel("TransitionPanel")
{
    protected override bool isSeenClosing => true;
}
