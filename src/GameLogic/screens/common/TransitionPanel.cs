using GameLogic.Lua;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Covers everything while the whole game changes behind it.</summary>
public class TransitionPanel() : SharpIPanel("TransitionPanel")
{
    /// <summary>At the game's start the launch still shows the same picture, and nobody needs to see this one go.</summary>
    protected override bool isSeenClosing => API.Scene.PrevSceneType != SceneType.None;
}
