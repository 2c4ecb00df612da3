using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class TileTests : IDisposable
{
    private readonly TableGame _game = new(("Assets", "iD,name,path\n1,Box,tiles/Box\n2,Sand4,tiles/Hallway\n3,Egypt_FloorTileSmall3,tiles/Room\n4,start,tiles/Start\n5,end,tiles/End"));
    private readonly SceneObject _root = new("map");

    public TileTests()
    {
        foreach ((string name, string xml) in ((string, string)[])[("Box", """<BoxCollider layer="Tile"/>"""), ("Hallway", "<Object/>"), ("Room", "<Object/>"), ("Start", """<Object><Object name="Plate"/></Object>"""), ("End", """<Object><Object name="Plate"/></Object>""")])
        {
            Resources.Give("tiles/" + name, Importers.Template(name, xml));
        }
        TileManager.Ins.PreLoad(_root.Transform, new Vector2Int(140, 140), new Vector2Int(6, 6));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Squares_lie_over_their_tiles_and_only_near_ones_are_seen()
    {
        TileManager tiles = TileManager.Ins;
        Build(CellType.Room, 2, 3);
        Build(CellType.Hallway, 9, 3);
        Build(CellType.Start, 10, 3);
        Build(CellType.StartSide, 11, 3);
        Assert.Equal(["", "", ""], Looks());
        Assert.Equal(new Vector3(14.5f, 0f, 20.5f), _root.Transform.GetChild(0).Position);
        Assert.Equal(new Vector3(6f, 0f, 6f), _root.GetComponentInChildren<BoxCollider>()!.Size);

        // Numbers are cut off toward zero, so this is the window of cell 0.
        tiles.UpdateShowTile(new Vector3(-1f, 0f, 5f));
        Assert.Equal(["Room", "Hallway", ""], Looks());
        tiles.UpdateShowTile(new Vector3(6f * 13f, 0f, 5f));
        Assert.Equal(["", "Hallway", "Start"], Looks());
        tiles.UpdateShowTile(new Vector3(6f * 12f, 0f, 5f));
        Assert.Equal(["Room", "Hallway", "Start"], Looks());

        TileBoxWarp box = _root.Transform.GetChild(1).GetComponent<TileBoxWarp>()!;
        tiles.Release(box);
        Assert.Equal(["Room", "Start"], Looks());
        tiles.Clear();
        Assert.Equal(0, _root.Transform.ChildCount);
        Assert.Equal(0, box.Transform.ChildCount);
        Build(CellType.Room, 2, 3);
        Assert.Equal([""], Looks());
    }

    [Fact]
    public void Only_the_middles_of_the_first_and_the_last_room_have_a_plate()
    {
        MapUtils.Ins.Load(new Vector2Int(140, 140));
        List<PathVo> cells = [.. MapUtils.Ins.GetRandomPath(2, 8, 1, 2, 2).Values.Where(static cell => cell.cellType is CellType.Start or CellType.End)];
        cells.ForEach(static cell => Build(cell.cellType, cell.position.X, cell.position.Y));
        List<TileBoxWarp> squares = _root.GetComponentsInChildren<TileBoxWarp>();
        squares.ForEach(static square => square.Show());
        Assert.Equal(9 + 25, squares.Count);
        IEnumerable<TileBoxWarp> plated = squares.Where(static square => square.Transform.GetChild(0).SceneObject.FindChild("Plate")!.ActiveInHierarchy);
        Assert.Equal([MapUtils.Ins.GetRoomById(0)!.centerPos, MapUtils.Ins.GetRoomById(1)!.centerPos], plated.Select(static square => square.gridPos));
    }

    [Fact]
    public void A_second_square_for_a_cell_is_told_once_and_not_laid()
    {
        Build(CellType.Room, 2, 3);
        _game.Log.Take();
        Build(CellType.Hallway, 2, 3);
        Assert.Equal(["Warning: TimeManager::PlaceCube Object already exists."], _game.Log.Take());
        Assert.Equal(1, _root.Transform.ChildCount);
    }

    [Fact]
    public void Free_places_are_found_beside_those_who_stand_there()
    {
        TileManager tiles = TileManager.Ins;
        Build(CellType.Room, 2, 3);
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();
        Vector3 center = new(14f, 0f, 20f);
        HashSet<Vector3> places = [.. Enumerable.Range(0, 400).Select(_ => tiles.GetRandomBirthPos(center, 2))];
        Assert.Equal(16, places.Count);
        Assert.All(places, place => Assert.True(place.X is >= 12 and <= 15 && place.Z is >= 18 and <= 21, place.ToString()));

        // Halves go to the even side: this is the tile at 14 and 20, and outside the floor nothing is blocked.
        tiles.UpdateGrid([new Vector3(14.5f, 0f, 19.5f), new Vector3(-3f, 0f, 0f)]);
        Assert.DoesNotContain(center, Enumerable.Range(0, 400).Select(_ => tiles.GetRandomBirthPos(center, 2)));
        Vector3 start = new(12f, 0f, 20f), end = new(17f, 0f, 20f);
        Assert.Equal(new Vector3(15f, 0f, 20f), tiles.GetValidPosition(start, end, 2f));
        tiles.UpdateGrid([]);
        Assert.Equal(center, tiles.GetValidPosition(start, end, 2f));

        tiles.UpdateGrid([.. from x in Enumerable.Range(12, 6) from z in Enumerable.Range(18, 6) select new Vector3(x, 0, z)]);
        _game.Log.Take();
        Assert.Equal(center, tiles.GetRandomBirthPos(center, 2));
        Assert.Equal(end, tiles.GetValidPosition(start, end, 2f));
        Assert.Equal(["GetRandomBirthPos Failed!", "GetValidPosition Failed!"], _game.Log.Take().Select(line => line.Replace("Info: ", "")));
    }

    [Fact]
    public void Birth_points_run_their_tree_while_they_are_in_use()
    {
        Resources.Give("tiles/Birth", Importers.Template("Birth", "<BehaviorTree/>"));
        BirthManager births = BirthManager.Ins;
        BirthWarp first = births.Create("tiles/Birth")!, second = births.Create("tiles/Birth")!;
        first.gateIndex = second.gateIndex = 3;
        Assert.True(first.behaviorTree!.IsRunning);
        births.Recycle(first);
        Assert.False(first.behaviorTree.IsRunning);
        Assert.True(births.Has(3));
        births.Clear();
        Assert.False(births.Has(3));
        Assert.True(second.inPool);
        Assert.True(births.Create("tiles/Birth")!.behaviorTree!.IsRunning);
        Assert.Null(births.Create("tiles/None"));
    }

    [Fact]
    public void What_went_with_its_scene_is_forgotten()
    {
        Build(CellType.Room, 2, 3);
        Resources.Give("tiles/Birth", Importers.Template("Birth", "<BehaviorTree/>"));
        BirthManager.Ins.Create("tiles/Birth")!.Transform.SetParent(_root.Transform);
        EngineObject.DestroyNow(_root);
        _game.Log.Take();
        TileManager.Ins.Clear();
        BirthManager.Ins.Clear();
        Assert.Empty(_game.Log.Take());
    }

    [Fact]
    public void Loaders_fill_the_pools_ahead()
    {
        int told = 0;
        for (int i = 0; i < 2; i++)
        {
            TileBoxLoader loader = new();
            loader.Load("tiles/Box");
            loader.PreLoad(5, 3);
            loader.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ => told++);
            loader.Start();
            _game.Host.Run(0.1f);
            Assert.Equal(i + 1, told);
        }
        Assert.Equal(3, SceneObject.FindComponents<TileBoxWarp>().Count);
        Assert.NotNull(API.Pool.Get<TileBoxWarp>("tiles/Box"));
    }

    private static void Build(CellType type, int x, int y) => TileManager.Ins.Build(type, new Vector3(x * 6, 0, y * 6), new Vector2Int(x, y), 1, new Vector2Int(6, 6));

    /// <summary>What is seen of each square.</summary>
    private IEnumerable<string> Looks() =>
        Enumerable.Range(0, _root.Transform.ChildCount).Select(i => _root.Transform.GetChild(i)).Select(box => box.ChildCount == 0 ? "" : box.GetChild(0).Name);
}
