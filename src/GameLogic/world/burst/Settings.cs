using System.Numerics;

namespace GameLogic.Burst;

// What is asked for. A spawner carries it until the next pass of its system. Angles are in degrees.

/// <summary>Cubes of one look that fly away from a point.</summary>
public readonly record struct CubeSettings(Entity entity, Vector3 position, Vector3 rotate, Vector3 attachPos, float speed, Vector3[] vertices, Look look)
{
    public bool Equals(CubeSettings other) => entity == other.entity;

    public override int GetHashCode() => entity.GetHashCode();
}

/// <summary>Cubes of one look that swell and then bounce.</summary>
public readonly record struct BossSettings(Entity entity, Vector3 position, Vector3 rotate, Vector3 attachPos, Vector3[] vertices, Look look)
{
    public bool Equals(BossSettings other) => entity == other.entity;

    public override int GetHashCode() => entity.GetHashCode();
}

/// <summary>Gold that flies out of a body and then to the hero.</summary>
public readonly record struct GoldSetting(int goldCount, Vector3 position, Vector3 rotate, Entity entity, Vector3 attachPos, float speed, List<UvInfos> uvInfos)
{
    public bool Equals(GoldSetting other) => entity == other.entity;

    public override int GetHashCode() => entity.GetHashCode();

    /// <summary>The place of one of the body's cubes, or its middle when it has none.</summary>
    public Vector3 GetRandomVertex()
    {
        Vector3[] vertices = uvInfos.Count == 0 ? [] : uvInfos[Chance.Range(0, uvInfos.Count)].vertices;
        return vertices.Length == 0 ? Vector3.Zero : vertices[Chance.Range(0, vertices.Length)];
    }
}
