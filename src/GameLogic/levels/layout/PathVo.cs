namespace GameLogic.Client;

/// <summary>A cell of the fight map. Two are equal when they lie at the same place.</summary>
/// <param name="segment">The room to which the cell belongs; of a hallway, the leg of the walk.</param>
public record struct PathVo(int segment, Vector2Int position, CellType cellType, int index = 0)
{
    public readonly bool Equals(PathVo other) => position == other.position;

    public override readonly int GetHashCode() => position.GetHashCode();

    public override readonly string ToString() => $"{segment}-{position}-{cellType}";
}
