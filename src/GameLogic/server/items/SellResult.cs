namespace GameLogic.Server;

/// <summary>What came of a sale. The items leave the bag when the game server says so.</summary>
/// <param name="gold">All the gold that the player has now; -1 when nothing was sold.</param>
public readonly record struct SellResult(long gold, bool isSucceed, int errorCode)
{
    internal static readonly SellResult Nothing = new(-1, false, 0);
}
