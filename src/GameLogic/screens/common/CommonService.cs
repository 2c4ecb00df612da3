using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The services of prompts, apart from those of screens: going back never closes a prompt.</summary>
public class CommonService : UIService;
