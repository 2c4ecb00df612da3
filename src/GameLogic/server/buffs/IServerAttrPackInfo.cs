namespace GameLogic.Server;

/// <summary>Where the bonuses of a buff come from: a row, a piece of equipment or the hero who calls a partner.</summary>
public interface IServerAttrPackInfo
{
    int ID { get; }

    string AtrPkgID { get; }

    /// <summary>Only to be read.</summary>
    Numbers<Bonus> bonuses { get; }
}
