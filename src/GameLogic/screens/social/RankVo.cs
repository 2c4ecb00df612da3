namespace GameLogic.Screens;

/// <summary>A player in the ranking.</summary>
public class RankVo
{
    /// <summary>His place, from 1 on.</summary>
    public int rank { get; set; }

    public int level { get; set; }

    public string? name { get; set; }

    /// <summary>The furthest level of a fight that he has reached.</summary>
    public int gateLevel { get; set; }
}
