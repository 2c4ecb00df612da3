namespace Velmora.Engine;

/// <summary>The entities that have certain parts, templates left out. Entities and parts may come and go while one walks through them.</summary>
public readonly struct EntityQuery
{
    private readonly EntityWorld _world;
    private readonly ulong _parts;
    private readonly int _first;
    private readonly int _end;

    internal EntityQuery(EntityWorld world, ulong parts, int first, int end) => (_world, _parts, _first, _end) = (world, parts, first, end);

    internal int Length => _end - _first;

    internal EntityQuery Slice(int first, int end) => new(_world, _parts, first, Math.Min(end, _end));

    public Enumerator GetEnumerator() => new(this);

    public struct Enumerator
    {
        private readonly EntityQuery _query;
        private int _at;

        internal Enumerator(EntityQuery query) => (_query, _at) = (query, query._first - 1);

        public readonly Entity Current => _query._world.At(_at);

        public bool MoveNext()
        {
            while (++_at < _query._end)
            {
                if (_query._world.Matches(_at, _query._parts))
                {
                    return true;
                }
            }
            return false;
        }
    }
}

/// <summary>What is done to each entity of a query, maybe on several cores at once: so it may touch only that entity's own parts.</summary>
public interface IEntityJob
{
    void Run(Entity entity);
}
