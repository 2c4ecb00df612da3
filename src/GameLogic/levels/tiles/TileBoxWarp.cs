namespace GameLogic.Client;

/// <summary>A floor square: always there for those who walk, and to be seen only near the player.</summary>
public class TileBoxWarp : ObjectWarp
{
    private string m_tileStyleName = "";
    private TileObjWarp? m_tileWarp;
    private CellType m_cellType;

    public BoxCollider? boxCollider { get; private set; }

    /// <summary>The cell of the map.</summary>
    public Vector2Int gridPos { get; private set; }

    /// <summary>The number by which <see cref="TileManager"/> knows the square.</summary>
    public int index { get; private set; }

    public override void Instance()
    {
        base.Instance();
        boxCollider = GetComponent<BoxCollider>();
    }

    public override void Recycle()
    {
        base.Recycle();
        Hide();
    }

    /// <param name="size">In units of the world.</param>
    /// <param name="position">The cell of the map.</param>
    public void Load(CellType cellType, int index, string styleName, Vector2Int size, Vector2Int position)
    {
        this.index = index;
        m_cellType = cellType;
        m_tileStyleName = styleName;
        gridPos = position;
        if (boxCollider != null)
        {
            boxCollider.Size = new System.Numerics.Vector3(size.X, 0f, size.Y);
        }
    }

    public void Show()
    {
        if (m_tileWarp != null)
        {
            return;
        }
        m_tileWarp = API.Pool.Get<TileObjWarp>(API.Asset.GetPath(m_tileStyleName));
        if (m_tileWarp != null)
        {
            m_tileWarp.Transform.LocalPosition = default;
            m_tileWarp.Transform.SetParent(Transform, keepWorld: false);
            m_tileWarp.ShowPlate(gridPos == MapUtils.Ins.startPos || gridPos == MapUtils.Ins.endPos);
        }
    }

    public void Hide()
    {
        if (m_tileWarp != null)
        {
            API.Pool.Recycle(m_tileWarp);
        }
        m_tileWarp = null;
    }

    public override string ToString() => $"{m_cellType} {gridPos}";
}
