namespace GameLogic.Server;

/// <summary>A buff that changes its unit's numbers.</summary>
public interface IServerBuff
{
    /// <summary>Only to be read: buffs of one kind may share them.</summary>
    Numbers<Bonus> bonuses { get; }
}
