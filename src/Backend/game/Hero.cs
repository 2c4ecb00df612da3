namespace Velmora.Backend;

/// <summary>What the server keeps of a hero, but for his items and mails.</summary>
internal sealed record Hero
{
    public required long Id { get; init; }

    /// <summary>Empty until he gives himself one.</summary>
    public string Name { get; set; } = "";

    public required int Level { get; set; }

    /// <summary>The experience gained on this level.</summary>
    public int Exp { get; set; }

    public long Gold { get; set; }

    /// <summary>The highest level of the normal map that is open to him: the one after those that he has passed, if there is another.</summary>
    public required int GateLevel { get; set; }

    /// <summary>The gifts that wait for him.</summary>
    public int Gifts { get; set; }

    /// <summary>What he has been taught, as bits with the numbers of <see cref="GameLogic.Client.GuidanceType"/>.</summary>
    public int Guides { get; set; }

    /// <summary>When he was last known to play, in ms since 1970.</summary>
    public required long SeenAt { get; set; }
}
