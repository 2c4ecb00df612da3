namespace GameLogic.Client;

/// <summary>
/// A rectangle of cells that remembers which were written, so emptying it costs no more than it was used.
/// Ask <see cref="InBounds"/> first: a cell beside the rectangle may be one of the next row.
/// </summary>
[NoHotPatch]
public class Grid2D<T>(Vector2Int size, Vector2Int offset)
{
    private readonly T[] m_data = new T[size.X * size.Y];
    private readonly HashSet<int> m_hashRubbish = [];

    public Vector2Int size { get; } = size;

    /// <summary>Added to every place before the cell is looked up.</summary>
    public Vector2Int offset { get; set; } = offset;

    public T this[int x, int y]
    {
        get
        {
            int index = GetIndex(x + offset.X, y + offset.Y);
            return index < m_data.Length ? m_data[index] : throw new ArgumentOutOfRangeException(
                null, $"Grid2D::[x,y] => x = {x + offset.X} y = {y + offset.Y} idx = {index} leng = {m_data.Length} size = {size}");
        }
        set
        {
            int index = GetIndex(x + offset.X, y + offset.Y);
            m_data[index] = value;
            m_hashRubbish.Add(index);
        }
    }

    public T this[Vector2Int pos]
    {
        get => this[pos.X, pos.Y];
        set => this[pos.X, pos.Y] = value;
    }

    public int GetIndex(int x, int y) => x + y * size.X;

    public bool InBounds(Vector2Int pos)
    {
        Vector2Int cell = pos + offset;
        return cell.X >= 0 && cell.X < size.X && cell.Y >= 0 && cell.Y < size.Y;
    }

    /// <summary>Gives this value to every cell that was written since the last time.</summary>
    public void Clear(T value)
    {
        foreach (int index in m_hashRubbish)
        {
            m_data[index] = value;
        }
        m_hashRubbish.Clear();
    }

    public T[] GetDatas() => m_data;
}
