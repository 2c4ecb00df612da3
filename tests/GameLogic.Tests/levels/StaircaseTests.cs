using Xunit;

namespace Velmora.GameLogic.Tests;

public class StaircaseTests
{
    [Fact]
    public void A_solid_grid_knows_its_cells()
    {
        Grid3D<int> grid = new(new Vector3Int(4, 5, 6), new Vector3Int(1, 0, 0));
        Assert.Equal(25, grid.GetIndex(new Vector3Int(1, 1, 1)));
        grid[-1, 0, 0] = 7;
        grid.Offset = Vector3Int.Zero;
        Assert.Equal(7, grid[new Vector3Int(0, 0, 0)]);
        grid.Offset = new Vector3Int(1, 0, 0);
        Assert.False(grid.InBounds(new Vector3Int(3, 0, 0)));
        Assert.True(grid.InBounds(new Vector3Int(2, 4, 5)));
        Assert.Throws<IndexOutOfRangeException>(() => grid[3, 4, 5]);
        Assert.False(new Grid3D<int>(new Vector3Int(4, 0, 6), Vector3Int.Zero).InBounds(Vector3Int.Zero));
    }

    [Theory]
    [InlineData("2,0,0", "2,0,0", "(2, 0, 0)")]
    [InlineData("0,0,0", "4,1,0", "(0, 0, 0) (1, 0, 0) (4, 1, 0)")]
    // Up and back over the same cells would cross the staircase, and there is no other room.
    [InlineData("0,0,0", "0,1,0", null)]
    [InlineData("0,0,0", "9,0,0", null)]
    public void Stairs_lead_to_the_next_floor_three_cells_on(string from, string to, string? way)
    {
        DungeonPathfinder3D finder = new(new Vector3Int(5, 2, 1));
        List<Vector3Int>? path = finder.FindPath(Cell(from), Cell(to), static (a, b) => new(true, a.Position.Y == b.Position.Y ? 1f : 5f, a.Position.Y != b.Position.Y));
        Assert.Equal(way, path is null ? null : string.Join(' ', path));

        static Vector3Int Cell(string text) => (Vector3Int)ValueText.Parse(text, typeof(Vector3Int));
    }

    [Fact]
    public void No_way_crosses_itself_or_its_stairs()
    {
        DungeonPathfinder3D finder = new(new Vector3Int(8, 4, 8));
        Random random = new(2);
        float[] costs = [.. Enumerable.Range(0, 256).Select(_ => random.NextSingle() * 20f)];
        for (int i = 0; i < 60; i++)
        {
            Vector3Int end = new(random.Next(8), 3, random.Next(8));
            List<Vector3Int> path = finder.FindPath(new Vector3Int(random.Next(8), 0, random.Next(8)), end, (a, b) => new(true, costs[b.Position.X + 8 * b.Position.Y + 32 * b.Position.Z], a.Position.Y != b.Position.Y))!;
            List<Vector3Int> cells = [.. path, .. path.Zip(path.Skip(1)).Where(step => step.First.Y != step.Second.Y).SelectMany(step => Staircase.Cells(step.First, step.Second))];
            Assert.Equal(end, path[^1]);
            Assert.Distinct(cells);
        }
    }
}
