using System.Numerics;
using Velmora.BasicLib.Singleton;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>What is left of the beaten: cubes in the colours of their figures, and coins that fly to the champion.</summary>
internal sealed class Rubble : SinglerMono<Rubble>
{
    // Cubes fly away from a point so far below the figure.
    private const float Depth = 4f, Speed = 4f;

    // Corner by corner, in the order in which models give the places of their colours.
    private static readonly Vector3[] s_corners = [new(-1, -1, -1), new(-1, 1, -1), new(1, 1, -1), new(1, -1, -1), new(1, 1, 1), new(1, -1, 1), new(-1, 1, 1), new(-1, -1, 1)];
    private static readonly ushort[] s_triangles = [0, 1, 2, 0, 2, 3, 3, 2, 4, 3, 4, 5, 5, 4, 6, 5, 6, 7, 7, 6, 1, 7, 1, 0, 1, 6, 4, 1, 4, 2, 0, 3, 5, 0, 5, 7];

    private readonly EntityWorld _world = new("Rubble");
    private readonly Dictionary<CubeGroup, Look> _looks = [];
    private Entity _cube, _coin;

    /// <summary>A cube that falls through the floor after some seconds.</summary>
    private record struct Cube(float Seconds);

    /// <summary>A coin that flies to its new owner after some seconds.</summary>
    private record struct Coin(float Seconds, Fighter? Owner);

    public override void OnInit()
    {
        _cube = _world.Convert(Resources.Load<SceneObject>("bursts/ExplosionCube")!);
        _world.Set(_cube, new Cube(1f));
        _world.Add(new Crumbling());
        _coin = _world.Convert(Resources.Load<SceneObject>("bursts/ExplosionGold")!);
        _world.Add(new Gathering());
    }

    public void Burst(Model model, Vector3 place, float yaw)
    {
        Vector3 below = place - new Vector3(0f, Depth, 0f);
        Quaternion turn = Maths.Euler(-90f, yaw, 0f);
        foreach (CubeGroup group in model.Cubes)
        {
            _world.Set(_cube, LookOf(group));
            foreach (Vector3 point in group.Points)
            {
                Vector3 at = place + Vector3.Transform(point, turn);
                Entity cube = _world.Copy(_cube);
                _world.All<Placement>()[cube].Position = at;
                _world.Set(cube, new Motion((at - below) * Speed));
            }
        }
    }

    public void Spill(int coins, Vector3 place, Fighter owner)
    {
        for (int i = 0; i < coins; i++)
        {
            Entity coin = _world.Copy(_coin);
            Vector2 aside = Chance.InCircle();
            _world.All<Placement>()[coin].Position = place;
            _world.Set(coin, new Motion(new Vector3(aside.X * 9f, 13f, aside.Y * 9f)));
            _world.Set(coin, new Coin(Chance.Range(0.7f, 1f), owner));
        }
    }

    protected override void OnDestroy()
    {
        _world.Dispose();
        base.OnDestroy();
    }

    private Look LookOf(CubeGroup group)
    {
        if (!_looks.TryGetValue(group, out Look? look))
        {
            Mesh cube = new([.. s_corners.Zip(group.Uv, static (corner, uv) => new MeshVertex(corner / 2f, Vector3.Normalize(corner), uint.MaxValue, uv))], s_triangles);
            _looks[group] = look = new Look(cube, Resources.Load<Material>("materials/ExplosionCubeMat")!, Layers.Default);
        }
        return look;
    }

    private sealed class Crumbling : EntitySystem
    {
        public override void Update(float seconds)
        {
            (Column<Cube> cubes, Column<Placement> places) = (World.All<Cube>(), World.All<Placement>());
            foreach (Entity cube in World.With<Cube>())
            {
                cubes[cube].Seconds -= seconds;
                if (cubes[cube].Seconds < 0f)
                {
                    World.RemoveLater<Solid>(cube);
                }
                if (places[cube].Position.Y < -3f)
                {
                    World.DestroyLater(cube);
                }
            }
        }
    }

    private sealed class Gathering : EntitySystem
    {
        private const float Haste = 22f;

        public override void Update(float seconds)
        {
            (Column<Coin> coins, Column<Placement> places) = (World.All<Coin>(), World.All<Placement>());
            foreach (Entity coin in World.With<Coin>())
            {
                coins[coin].Seconds -= seconds;
                if (coins[coin] is not { Seconds: < 0f, Owner: { } owner })
                {
                    continue;
                }
                World.RemoveLater<Motion>(coin);
                Vector3 way = owner.Heart - places[coin].Position;
                places[coin].Position += Maths.Normalize(way) * Haste * seconds;
                if (way.Length() < 0.5f)
                {
                    Sounds.Ins.Play("sounds/loot/Coin", owner.Heart);
                    World.DestroyLater(coin);
                }
            }
        }
    }
}
