using Xunit;

namespace Velmora.GameLogic.Tests;

public class PathfinderTests
{
    [Fact]
    public void A_grid_empties_only_what_was_written_and_refuses_what_lies_outside()
    {
        Grid2D<int> grid = new(new Vector2Int(4, 3), new Vector2Int(1, 0));
        grid[-1, 0] = 3;
        grid[new Vector2Int(2, 2)] = 7;
        grid.GetDatas()[5] = 9;
        Assert.Equal([3, 0, 0, 0, 0, 9, 0, 0, 0, 0, 0, 7], grid.GetDatas());
        grid.Clear(1);
        grid.GetDatas()[0] = 2;
        grid.Clear(8);
        Assert.Equal([2, 0, 0, 0, 0, 9, 0, 0, 0, 0, 0, 1], grid.GetDatas());

        Assert.True(grid.InBounds(new Vector2Int(-1, 2)));
        Assert.False(grid.InBounds(new Vector2Int(3, 2)));
        Assert.False(grid.InBounds(new Vector2Int(0, 3)));
        Assert.Equal("Grid2D::[x,y] => x = 1 y = 3 idx = 13 leng = 12 size = (4, 3)", Assert.Throws<ArgumentOutOfRangeException>(() => grid[0, 3]).Message);
        Assert.Throws<IndexOutOfRangeException>(() => grid[0, -1]);
        Assert.Throws<IndexOutOfRangeException>(() => grid[0, 3] = 1);
    }

    [Theory]
    // Equal ways: the side that is looked at first wins.
    [InlineData("S..,...,..E", "S--,..|,..E")]
    // Round a wall, and through the cheap cells although that is longer.
    [InlineData("S#E,.#.,...", "S#E,|#|,---")]
    [InlineData("S99E,.99.,....", "S99E,|99|,----")]
    // A cell that was reached dearly first gets its cheaper way.
    [InlineData("S7.,.7.,..E", "S7.,|7.,--E")]
    [InlineData("S#E,##.", null)]
    [InlineData("S..,...", null)]
    public void The_cheapest_way_is_found(string map, string? way)
    {
        string[] rows = map.Split(',');
        DungeonPathfinder2D finder = new(new Vector2Int(rows[0].Length, rows.Length));
        List<Vector2Int>? path = finder.FindPath(Find('S'), Find('E'), (_, cell, _) => rows[cell.position.Y][cell.position.X] switch
        {
            '#' => new(false, 0f),
            >= '0' and <= '9' and char digit => new(true, digit - '0'),
            _ => new(true, 1f),
        });
        Assert.Equal(way, path is null ? null : string.Join(',', rows.Select((row, y) => string.Concat(row.Select((cell, x) => Draw(cell, new Vector2Int(x, y)))))));

        Vector2Int Find(char letter) => rows.Select((row, y) => new Vector2Int(row.IndexOf(letter), y)).FirstOrDefault(cell => cell.X >= 0, new Vector2Int(9, 9));

        char Draw(char cell, Vector2Int place) => cell is 'S' or 'E' || !path.Contains(place) ? cell : path[path.IndexOf(place) - 1].Y == place.Y || path[path.IndexOf(place) + 1].Y == place.Y ? '-' : '|';
    }

    [Fact]
    public void Blocks_hold_until_the_next_search()
    {
        DungeonPathfinder2D finder = new(new Vector2Int(4, 4));
        Assert.True(finder.GetBlock(0, 2));
        Assert.False(finder.SetBlock(0, 2));
        Assert.False(finder.SetBlock(4, 2));
        Assert.True(finder.SetBlock(2, 2));
        Assert.False(finder.SetBlock(2, 2));
        finder.SetBlockGrid(1, 1);
        Assert.True(finder.GetBlock(1, 2));
        Assert.False(finder.GetBlock(3, 2));
        Assert.Equal([new Vector2Int(2, 2)], finder.FindPath(new Vector2Int(2, 2), new Vector2Int(2, 2), static (_, _, _) => new(true, 1f)));
        Assert.False(finder.GetBlock(2, 2));
        Assert.False(finder.GetBlock(1, 2));
    }
}
