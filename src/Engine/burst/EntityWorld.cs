namespace Velmora.Engine;

/// <summary>
/// An entity component system: many small things without scene objects, like the cubes into which a figure bursts. Each is a number
/// with parts: plain values that systems go through once a frame, in the order in which they were added.
/// </summary>
public sealed class EntityWorld : IDisposable
{
    // Marks the entities that are only there to be copied.
    private const ulong TemplateBit = 1ul << 63;

    // Below this number of entities, starting other threads costs more than it saves.
    private const int PerCore = 4096;

    private static readonly List<EntityWorld> s_all = [];

    private readonly Dictionary<Type, Column> _columns = [];
    private readonly BodySystem _bodies = new();
    private readonly List<EntitySystem> _systems = [];
    private readonly LookSystem _looks = new();
    private readonly Stack<int> _free = new();
    private readonly List<(Entity Entity, Column? Part)> _later = [];
    private ulong[] _parts = new ulong[64];
    private int[] _versions = new int[64];

    // Number 0 is no entity, so looking up parts of a default Entity is harmless.
    private int _used = 1;

    public EntityWorld(string name)
    {
        Name = name;
        _bodies.World = _looks.World = this;
        s_all.Add(this);
    }

    public string Name { get; }

    /// <summary>How many entities there are, templates included.</summary>
    public int Count => _used - 1 - _free.Count;

    /// <summary>Adds a system behind the others. It runs in every frame from now on.</summary>
    public void Add(EntitySystem system)
    {
        system.World = this;
        _systems.Add(system);
    }

    public Entity Create()
    {
        if (!_free.TryPop(out int index))
        {
            index = _used++;
            if (index == _parts.Length)
            {
                Grow(index * 2);
            }
        }
        return At(index);
    }

    /// <summary>Makes an entity with the parts that another one, or a template, has now; the default Entity when there is none to copy.</summary>
    public Entity Copy(Entity original)
    {
        if (!Exists(original))
        {
            return default;
        }
        Entity copy = Create();
        foreach (Column column in _columns.Values)
        {
            if ((_parts[original.Index] & column.Bit) != 0)
            {
                column.Copy(original.Index, copy.Index);
            }
        }
        _parts[copy.Index] = _parts[original.Index] & ~TemplateBit;
        return copy;
    }

    /// <summary>An entity that is only there to be copied; no system sees it.</summary>
    public Entity CreateTemplate()
    {
        Entity template = Create();
        _parts[template.Index] |= TemplateBit;
        return template;
    }

    public bool Exists(Entity entity) => entity.Index > 0 && entity.Index < _used && _versions[entity.Index] == entity.Version;

    public void Destroy(Entity entity)
    {
        if (!Exists(entity))
        {
            return;
        }
        foreach (Column column in _columns.Values)
        {
            if ((_parts[entity.Index] & column.Bit) != 0)
            {
                column.Clear(entity.Index);
            }
        }
        _parts[entity.Index] = 0;
        _versions[entity.Index]++;
        _free.Push(entity.Index);
    }

    /// <summary>All parts of a kind. Systems take it once for their pass and then look up each entity's part in it.</summary>
    public Column<T> All<T>()
    {
        if (!_columns.TryGetValue(typeof(T), out Column? column))
        {
            if (_columns.Count == 63)
            {
                throw new InvalidOperationException($"The world '{Name}' has 63 kinds of parts already.");
            }
            column = new Column<T> { Bit = 1ul << _columns.Count };
            column.Resize(_parts.Length);
            _columns.Add(typeof(T), column);
        }
        return (Column<T>)column;
    }

    public bool Has<T>(Entity entity) => Exists(entity) && (_parts[entity.Index] & All<T>().Bit) != 0;

    /// <summary>Gives the entity a part, or its part another value.</summary>
    public void Set<T>(Entity entity, T value)
    {
        if (Exists(entity))
        {
            Column<T> column = All<T>();
            column[entity] = value;
            _parts[entity.Index] |= column.Bit;
        }
    }

    public void Remove<T>(Entity entity) => Remove(entity, All<T>());

    /// <summary>Destroys the entity when the system under way has finished its pass.</summary>
    public void DestroyLater(Entity entity) => _later.Add((entity, null));

    /// <summary>Takes the part away when the system under way has finished its pass.</summary>
    public void RemoveLater<T>(Entity entity) => _later.Add((entity, All<T>()));

    public EntityQuery With<T>() => With(All<T>().Bit);

    public EntityQuery With<T1, T2>() => With(All<T1>().Bit | All<T2>().Bit);

    public EntityQuery With<T1, T2, T3>() => With(All<T1>().Bit | All<T2>().Bit | All<T3>().Bit);

    public EntityQuery With<T1, T2, T3, T4>() => With(All<T1>().Bit | All<T2>().Bit | All<T3>().Bit | All<T4>().Bit);

    /// <summary>Does the job for every entity of the query; on several cores when there are so many that it pays.</summary>
    public static void RunAll<TJob>(EntityQuery query, TJob job) where TJob : struct, IEntityJob
    {
        if (query.Length < 2 * PerCore)
        {
            foreach (Entity entity in query)
            {
                job.Run(entity);
            }
        }
        else
        {
            RunInRanges(query, job);
        }
    }

    /// <summary>Ends the world with all that is in it.</summary>
    public void Dispose()
    {
        s_all.Remove(this);
        _systems.Clear();
        _looks.Clear();
    }

    /// <summary>Runs the systems of every world. While game time stands still, so do they.</summary>
    internal static void AdvanceAll(float seconds)
    {
        for (int i = 0; i < s_all.Count && seconds > 0f; i++)
        {
            s_all[i].Advance(seconds);
        }
    }

    internal bool Has(Entity entity, Column part) => (_parts[entity.Index] & part.Bit) != 0;

    internal Entity At(int index) => new(index, _versions[index]);

    internal bool Matches(int index, ulong parts) => (_parts[index] & (parts | TemplateBit)) == parts;

    private void Advance(float seconds)
    {
        Run(_bodies, seconds);
        for (int i = 0; i < _systems.Count; i++)
        {
            Run(_systems[i], seconds);
        }
        Run(_looks, seconds);
    }

    private void Run(EntitySystem system, float seconds)
    {
        try
        {
            system.Update(seconds);
        }
        catch (Exception failure)
        {
            Log.Error(failure, $"{system.GetType().Name} in the world '{Name}'");
        }
        foreach ((Entity entity, Column? part) in _later)
        {
            if (part is null)
            {
                Destroy(entity);
            }
            else
            {
                Remove(entity, part);
            }
        }
        _later.Clear();
    }

    private static void RunInRanges<TJob>(EntityQuery query, TJob job) where TJob : struct, IEntityJob =>
        System.Threading.Tasks.Parallel.For(0, (query.Length + PerCore - 1) / PerCore, range =>
        {
            foreach (Entity entity in query.Slice(range * PerCore, (range + 1) * PerCore))
            {
                job.Run(entity);
            }
        });

    private EntityQuery With(ulong parts) => new(this, parts, 0, _used);

    private void Remove(Entity entity, Column part)
    {
        if (Exists(entity) && (_parts[entity.Index] & part.Bit) != 0)
        {
            _parts[entity.Index] &= ~part.Bit;
            part.Clear(entity.Index);
        }
    }

    private void Grow(int size)
    {
        Array.Resize(ref _parts, size);
        Array.Resize(ref _versions, size);
        foreach (Column column in _columns.Values)
        {
            column.Resize(size);
        }
    }
}
