namespace GameLogic.Client;

/// <summary>
/// Where a cell waits in a search: the cheapest first, and of equal ones the first that came. A cell that gets cheaper is queued
/// again with its old entry, so it overtakes its former self, which is skipped later.
/// </summary>
internal readonly record struct QueuePlace(float Cost, int Entry) : IComparable<QueuePlace>
{
    public int CompareTo(QueuePlace other) => Cost == other.Cost ? Entry.CompareTo(other.Entry) : Cost.CompareTo(other.Cost);
}
