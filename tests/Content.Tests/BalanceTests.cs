using Velmora.Content.Balance;
using Velmora.Content.Check;

namespace Velmora.Content.Tests;

public sealed class BalanceTests : IDisposable
{
    private readonly Workshop _shop = new();

    public BalanceTests()
    {
        foreach (string folder in (string[])["balance", "tables", "texts/China", "texts/English"])
        {
            foreach (string file in Directory.GetFiles(Path.Combine(Project.Content, folder)))
            {
                _shop.Write($"{folder}/{Path.GetFileName(file)}", File.ReadAllText(file));
            }
        }
    }

    public void Dispose() => _shop.Dispose();

    [Fact]
    public void One_number_moves_the_whole_way()
    {
        Assert.Equal("", Balance());
        (string beetle, string brute, string hero) = (Cell("Monster", "Beetle_1", "baseHP"), Cell("Monster", "Brute_3", "baseHP"), Cell("Hero", "1020", "baseHP"));
        Change("balance/Numbers.csv", "\nHeroAttack,", "\nHeroAttack,9");
        Assert.Contains("content/tables/Monster.csv(2): this does not follow", Assert.Single(Mistakes(), static mistake => mistake.Contains("Monster.csv")));
        Assert.Contains("content/tables/Monster.csv", Balance());
        // Whoever strikes harder meets those who stand it.
        Assert.True(int.Parse(Cell("Monster", "Beetle_1", "baseHP")) > 2 * int.Parse(beetle));
        Assert.True(int.Parse(Cell("Monster", "Brute_3", "baseHP")) > 2 * int.Parse(brute));
        Assert.Equal(hero, Cell("Hero", "1020", "baseHP"));
        Assert.Empty(Mistakes());
        Assert.Equal("", Balance());
    }

    [Fact]
    public void A_new_kind_stays_as_it_was_written_and_gets_its_grades()
    {
        const string Wolf = "0,Wolf_1,Sand Wolf,0,Tree_Melee,1,SItemBite,120,10,2,6,90,60,5,9,50,0,2,2,14,Jackal,5,14,1,Drop_Ruins_1";
        _shop.Write("tables/Monster.csv", Read("tables/Monster.csv") + Wolf + "\n");
        Assert.Empty(Mistakes());
        Change("balance/Regions.csv", "\n1011,", "\n1011,Wolf;");
        Assert.Contains("Wolf", Balance());
        foreach ((string column, int written) in ((string, int)[])[("baseHP", 120), ("baseAtk", 10), ("baseDef", 6), ("baseHit", 90), ("baseEvd", 60), ("baseSpd", 5), ("baseCrt", 9), ("exp", 14)])
        {
            Assert.InRange(int.Parse(Cell("Monster", "Wolf_1", column)), written - 1, written + 1);
        }
        Assert.True(int.Parse(Cell("Monster", "Wolf_3", "baseHP")) > 120);
        Assert.Contains("Wolf_3:", Cell("GameLevelConfig", "1011", "enemyConfigID"));
        Assert.Empty(Mistakes());
    }

    [Theory]
    [InlineData("Regions", "First;Path", "First;Pth", "(2): there are no rooms 'Pth'.")]
    [InlineData("Regions", "First;Path;", "First;", "(2): there are rooms for 4 levels, not for 5.")]
    [InlineData("Rooms", ",1,0\nPath", ",1,-1\nPath", "(2): there is at least one kind, and no fewer than 0 affixes.")]
    [InlineData("Maps", "\n2001,2,1,", "\n2001,2,99,", "(2): there is no grade 99.")]
    [InlineData("Maps", "\n2001,2,1,1001,", "\n2001,2,1,1002,", "(2): a region of these is not there, or none is named.")]
    public void A_design_that_names_what_is_not_there_is_told_with_its_line(string table, string before, string after, string mistake)
    {
        Change($"balance/{table}.csv", before, after);
        _shop.Build();
        Assert.Contains($"content/balance/{table}.csv{mistake}", ContentCheck.Run(_shop.Sources, _shop.Packaged));
        Assert.Equal("", Balance());
    }

    /// <summary>Two who have both changed something need not compare hundreds of rows.</summary>
    [Fact]
    public void After_a_merge_the_tables_are_written_anew()
    {
        string table = Read("tables/Monster.csv");
        string[] lines = table.Split('\n');
        _shop.Write("tables/Monster.csv", string.Join('\n', [lines[0], "<<<<<<< HEAD", .. lines[1..40], "=======", .. lines[1..], ">>>>>>> other", ""]));
        Assert.Contains("Monster.csv", Balance());
        Assert.Equal(table, Read("tables/Monster.csv"));
    }

    private string Balance()
    {
        StringWriter output = new();
        new BalancedTables(_shop.Sources).Write(output);
        return output.ToString();
    }

    private string[] Mistakes()
    {
        _shop.Build();
        return [.. ContentCheck.Run(_shop.Sources, _shop.Packaged).Where(static mistake => mistake.Contains("does not follow"))];
    }

    private void Change(string source, string before, string after)
    {
        string text = Read(source);
        Assert.Contains(before, text);
        _shop.Write(source, text.Replace(before, after));
    }

    private string Read(string source) => File.ReadAllText(Path.Combine(_shop.Sources, source));

    private string Cell(string table, string row, string column)
    {
        Sheet sheet = Sheet.Read(Path.Combine(_shop.Sources, $"tables/{table}.csv"));
        return sheet.Cell(sheet.Rows.First(cells => cells.Take(2).Contains(row)), column);
    }
}
