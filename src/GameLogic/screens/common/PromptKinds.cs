namespace GameLogic.Screens;

// Scripts know all of these by number.

/// <summary>How a message box is answered.</summary>
public enum PopWindowType
{
    None,

    /// <summary>One button.</summary>
    OK,

    /// <summary>The player may also decline.</summary>
    Both,

    /// <summary>The box goes by itself.</summary>
    AutoClose,
}

/// <summary>The colours in which tips and running lamps speak; Null is the usual one.</summary>
public enum LuaColorEnum
{
    Null,
    White,
    LightBlue,
    DarkBlue,
    LightPurple,
    Orange,
    Red,
    Pink,
    GrassGreen,
    Yellow,
    KaqiYellow,
    BlueGray,
    Black,
}

/// <summary>Where a notice comes from.</summary>
public enum BroadCastSystemType
{
    SystemBroadCast = 1,
    RoomBroadCast = 2,
    SystemTips = 3,
    PembBroadCast = 4,
}
