namespace GameLogic.Client;

/// <summary>A mail in the player's list.</summary>
public class MailVo
{
    /// <summary>The mail's number on the game server.</summary>
    public long uniqueId { get; set; }

    public string title { get; set; } = "";

    public string desc { get; set; } = "";

    /// <summary>When the mail expires, in milliseconds of the server's clock.</summary>
    public long endTime { get; set; }

    /// <summary>Whether something still waits in it.</summary>
    public bool hasGift { get; set; }

    public bool markRead { get; set; }
}
