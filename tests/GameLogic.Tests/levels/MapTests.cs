using Xunit;

namespace Velmora.GameLogic.Tests;

public class MapTests
{
    public MapTests() => MapUtils.ResetInstance().Load(new Vector2Int(140, 140));

    [Fact]
    public void The_end_of_a_map_lies_where_it_heads()
    {
        HashSet<float> headings = [];
        for (int seed = 1; seed <= 40; seed++)
        {
            Chance.Seed(seed);
            MapUtils.Ins.GetRandomPath(9, 8, 1, 1, 2);
            Vector2Int way = MapUtils.Ins.endPos - MapUtils.Ins.GetRoomById(0)!.centerPos;
            float heading = MapUtils.Ins.heading;
            (float sin, float cos) = MathF.SinCos(heading * Maths.DegToRad);
            Assert.True(way.X * sin + way.Y * cos > 0f, $"{seed}: {way} is not at {heading} degrees.");
            headings.Add(heading);
        }
        Assert.Equal(4, headings.Count);
    }

    [Fact]
    public void Every_map_leads_from_the_start_through_all_rooms_to_the_end()
    {
        MapUtils map = MapUtils.Ins;
        for (int seed = 0; seed < 300; seed++)
        {
            Chance.Seed(seed);
            Dictionary<int, PathVo> cells = map.GetRandomPath(9, 8, 1, 1, 2);
            Assert.All(cells, cell =>
            {
                Assert.Equal(cell.Key, cell.Value.position.Y * 140 + cell.Value.position.X);
                Assert.Equal(map.GetCellType(cell.Value.position.X, cell.Value.position.Y), cell.Value.cellType);
            });
            for (int id = 0; id < 9; id++)
            {
                RoomVo room = map.GetRoomById(id)!;
                Assert.Equal(id, room.index);
                Assert.Equal(id == 0 ? CellType.Start : id == 8 ? CellType.End : CellType.Room, room.cellType);
                Assert.Equal(id is 0 or 8 ? 9 : 25, room.pathVos.Count);
            }
            Assert.Equal(new Vector2Int(70, 70), map.GetRoomById(0)!.centerPos);
            Assert.Equal(map.endPos, map.GetRoomById(8)!.centerPos);
            Assert.Equal(CellType.Start, cells.Values.First().cellType);
            Assert.Equal(cells.Count, Reach(cells, cells.Keys.First()));
        }
        Assert.Null(map.GetRoomById(9));
    }

    [Fact]
    public void A_seed_brings_its_map_back_and_clearing_leaves_nothing()
    {
        MapUtils map = MapUtils.Ins;
        string first = Make(5), other = Make(6);
        Assert.Equal(first, Make(5));
        Assert.NotEqual(first, other);
        Vector2Int end = map.endPos;
        Vector2Int cell = map.GetRoomById(3)!.centerPos;
        map.Clear();
        Assert.Equal(CellType.None, map.GetCellType(cell.X, cell.Y));
        Assert.Null(map.GetRoomById(0));
        Assert.Equal(end, map.endPos);

        static string Make(int seed)
        {
            Chance.Seed(seed);
            return string.Join(' ', MapUtils.Ins.GetRandomPath(6, 8, 1, 1, 2).Values);
        }
    }

    [Theory]
    [InlineData(1, 8, 0)]
    // The first leg ends where it begins, so the next one sets out from there.
    [InlineData(2, 0, 1)]
    // No leg ends on the map.
    [InlineData(4, 200, 0)]
    public void A_walk_that_cannot_be_lacks_its_rooms(int segment, int distance, int rooms)
    {
        MapUtils map = MapUtils.Ins;
        Dictionary<int, PathVo> cells = map.GetRandomPath(segment, distance, 0, 0, 0);
        Assert.Equal(rooms, cells.Count);
        Assert.Equal(rooms == 1, map.GetRoomById(0) is not null);
        Assert.Null(map.GetRoomById(1));
    }

    [Fact]
    public void Squares_end_where_the_map_ends()
    {
        MapUtils map = MapUtils.Ins;
        Assert.Equal([new(0, 0), new(1, 0), new(0, 1), new(1, 1)], map.GetPointSide(Vector2Int.Zero, [], 1));
        Assert.Equal([new(138, 139), new(139, 139)], map.GetPointSide(new Vector2Int(139, 140), [], 1));
        Assert.Equal(CellType.None, map.GetCellType(-1, 3));
        Assert.Equal(CellType.None, map.GetCellType(3, 140));
    }

    [Fact]
    public void Cells_are_equal_by_their_place()
    {
        PathVo cell = new(3, new Vector2Int(4, 5), CellType.Room);
        Assert.Equal(cell, new PathVo(1, new Vector2Int(4, 5), CellType.Hallway));
        Assert.False(cell.Equals(new Vector2Int(4, 5)));
        Assert.Equal("3-(4, 5)-Room", cell.ToString());
        RoomVo room = new(3, cell, 2);
        room.AddPath(cell);
        room.AddPath(new PathVo(1, new Vector2Int(4, 5), CellType.Hallway));
        Assert.Equal(new System.Numerics.Vector3(4, 0, 5), room.GetRandomPos());
        Assert.Single(room.pathVos);
    }

    private static int Reach(Dictionary<int, PathVo> cells, int first)
    {
        HashSet<int> seen = [first];
        Queue<int> open = new(seen);
        while (open.TryDequeue(out int cell))
        {
            foreach (int next in (int[])[cell - 1, cell + 1, cell - 140, cell + 140])
            {
                if (cells.ContainsKey(next) && seen.Add(next))
                {
                    open.Enqueue(next);
                }
            }
        }
        return seen.Count;
    }
}
