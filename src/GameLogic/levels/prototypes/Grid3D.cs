namespace GameLogic.Client;

/// <summary>A box of cells. Ask <see cref="InBounds"/> first: a cell beside the box may be one of the next row.</summary>
[NoHotPatch]
public class Grid3D<T>(Vector3Int size, Vector3Int offset)
{
    private readonly T[] data = new T[size.X * size.Y * size.Z];

    public Vector3Int Size { get; } = size;

    /// <summary>Added to every place before the cell is looked up.</summary>
    public Vector3Int Offset { get; set; } = offset;

    public T this[int x, int y, int z]
    {
        get => this[new Vector3Int(x, y, z)];
        set => this[new Vector3Int(x, y, z)] = value;
    }

    public T this[Vector3Int pos]
    {
        get => data[GetIndex(pos + Offset)];
        set => data[GetIndex(pos + Offset)] = value;
    }

    /// <summary>The number of a cell; its place has the offset in it already.</summary>
    public int GetIndex(Vector3Int pos) => pos.X + Size.X * pos.Y + Size.X * Size.Y * pos.Z;

    public bool InBounds(Vector3Int pos)
    {
        Vector3Int cell = pos + Offset;
        return cell.X >= 0 && cell.X < Size.X && cell.Y >= 0 && cell.Y < Size.Y && cell.Z >= 0 && cell.Z < Size.Z;
    }
}
