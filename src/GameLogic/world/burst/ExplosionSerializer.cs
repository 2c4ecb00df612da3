using System.Numerics;

namespace GameLogic.Burst;

/// <summary>What a monster bursts into. Unless somebody sets the groups, they are those of the figure on the same object.</summary>
public class ExplosionSerializer : Component
{
    private int m_cubeCount;
    private int m_minCubeCount = 20;
    private float m_rate = 1f;
    private int m_maxDrawCall = 10;
    private List<UvInfos>? m_uvInfos;

    public int cubeCount => m_cubeCount;

    public int minCubeCount => m_minCubeCount;

    public float rate => m_rate;

    public int maxDrawCall => m_maxDrawCall;

    public List<UvInfos> uvInfos => m_uvInfos ??= ReadFigure();

    public void SetUVInfos(List<UvInfos> uvInfos) => m_uvInfos = uvInfos;

    public void SetCubeCount(int count) => m_cubeCount = count;

    private List<UvInfos> ReadFigure()
    {
        FigureRenderer? figure = GetComponent<FigureRenderer>();
        return figure == null || figure.Model == null ? [] : [.. figure.Model.Cubes.Select(static (group, i) => new UvInfos(i, group.Uv, group.Points))];
    }
}

/// <summary>Cubes of one look.</summary>
/// <param name="uv">For each corner of a cube, where its colour lies in the texture. Groups that share this array share their mesh.</param>
/// <param name="vertices">Where the cubes are in a body that lies on its back.</param>
public class UvInfos(int index, Vector2[] uv, Vector3[] vertices)
{
    public int index { get; } = index;

    public Vector2[] uv { get; } = uv;

    public Vector3[] vertices { get; } = vertices;
}
