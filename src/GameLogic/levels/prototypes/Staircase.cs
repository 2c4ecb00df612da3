namespace GameLogic.Client;

internal static class Staircase
{
    /// <summary>
    /// The four cells between the two ends of a staircase: two on the floor where it begins and two on the one where it ends,
    /// above or below them.
    /// </summary>
    public static Vector3Int[] Cells(Vector3Int from, Vector3Int to)
    {
        Vector3Int ahead = new(Math.Sign(to.X - from.X), 0, Math.Sign(to.Z - from.Z)), rise = new(0, to.Y - from.Y, 0);
        return [from + ahead, from + ahead + ahead, from + rise + ahead, from + rise + ahead + ahead];
    }
}
