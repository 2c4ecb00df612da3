namespace GameLogic.Client;

/// <summary>What a new player is taught, each once. The game server keeps which of it is done, as bits with these numbers.</summary>
public enum GuidanceType
{
    /// <summary>He has a name, and may go to the town.</summary>
    CreateRole,
    WearEquip,
    UseSkill,
    UseAssistSkill,

    /// <summary>He may leave a fight for the town.</summary>
    GoHome,

    /// <summary>He has passed a level, and gets a gift for it.</summary>
    OpenGifts,

    /// <summary>He has been greeted in the town.</summary>
    VisitTown,
}

public static class GuidanceUtils
{
    /// <summary>Whether that is done.</summary>
    public static bool GetGuidance(int guidanceId, GuidanceType type) => (guidanceId & (1 << (int)type)) != 0;

    /// <summary>The same bits, with that done as well.</summary>
    public static int AddGuidance(int guidanceId, GuidanceType type) => guidanceId | (1 << (int)type);
}
