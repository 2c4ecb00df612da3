namespace Velmora.Backend;

/// <summary>Why the server refuses something. The game has a text for each, "ErrorCode" and the number.</summary>
internal static class Errors
{
    public const int TooExpensive = 200000132;
    public const int BagFull = 200000133;

    /// <summary>What it is about is no longer there.</summary>
    public const int Gone = 200000134;
    public const int NothingToSell = 200000135;
    public const int BadName = 200000137;
    public const int PlayedElsewhere = 200000138;
}
