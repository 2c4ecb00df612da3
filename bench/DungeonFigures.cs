using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using Velmora.Gallery;

namespace Velmora.Bench;

/// <summary>What it takes to lay out a fight or a dungeon, and to weigh a mesh.</summary>
internal sealed class DungeonFigures : Figures
{
    public override void Measure()
    {
        using HeadlessHost host = new();
        int seed = 0;
        // As a fight does it, in two different frames.
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        MapUtils.Ins.Load(new Vector2Int(140, 140));
        TileManager.Ins.PreLoad(new SceneObject("map").Transform, new Vector2Int(140, 140), new Vector2Int(6, 6));
        Print("map of a fight with 9 rooms, with its squares", Median(100, () =>
        {
            TileManager.Ins.Clear();
            Chance.Seed(seed++);
            foreach (PathVo cell in MapUtils.Ins.GetRandomPath(9, 8, 1, 1, 2).Values)
            {
                TileManager.Ins.Build(cell.cellType, new Vector3(cell.position.X * 6, 0, cell.position.Y * 6), cell.position, cell.segment, new Vector2Int(6, 6));
            }
        }));
        NavigationSurface floor = new SceneObject("floor").AddComponent<NavigationSurface>();
        Print("floor of a fight with 9 rooms", Median(100, floor.Build));
        TileManager.Ins.Clear();

        Generator2D plane = Dungeons.Plane(new Vector2Int(100, 100), rooms: 30, largest: 10);
        plane.Enabled = false;
        Print("dungeon of 30 rooms on 100 x 100 cells, with its squares and floor", Median(10, () =>
        {
            Dungeons.Clear(plane);
            plane.Generate(seed++);
        }));
        EngineObject.DestroyNow(plane.SceneObject);

        Print("dungeon of 20 rooms in 30 x 5 x 30 cells", Median(10, () =>
        {
            Generator3D solid = Dungeons.Solid(new Vector3Int(30, 5, 30), 20, new Vector3Int(7, 2, 7));
            host.Step();
            Dungeons.Clear(solid);
        }));

        Mesh hero = Resources.Load<SceneObject>("units/Role")!.GetComponent<MeshRenderer>()!.Mesh!;
        MeshGraph graph = new(hero);
        Print($"collapse costs of the hero's {graph.Vertices.Count} corners", Median(50, () => graph.TakeCosts(hero)));
    }
}
