namespace GameLogic.Client;

/// <summary>A cell of a dungeon for scripts. Two are equal when they lie at the same place.</summary>
public record struct Node(Vector2Int position, Generator2D.CellType cellType)
{
    public readonly bool Equals(Node other) => position == other.position;

    public override readonly int GetHashCode() => position.GetHashCode();
}
