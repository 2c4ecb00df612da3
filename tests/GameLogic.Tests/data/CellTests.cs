using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>Values that have parts of their own, as they are written in one cell.</summary>
public sealed class CellTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("SI", "hp:25", true, "hp 25")]
    [InlineData("SI", "hp:x", false, "hp 0")]
    [InlineData("SI", "hp", false, " 0")]
    [InlineData("SI", "", true, " 0")]
    [InlineData("II", "a:1", false, "0 1")]
    [InlineData("II", " -3 : 4 ", true, "-3 4")]
    [InlineData("IS", "3:abc:def", true, "3 abc")]
    [InlineData("IFL", "1:0.5,,2", false, "1 0.5/0/2")]
    [InlineData("IFL", "2:", false, "2 0")]
    [InlineData("IIL", "5:1,2", true, "5 1/2")]
    [InlineData("IIL", "5", false, "0 ")]
    [InlineData("Segment", "1:a,,2:b-c", true, "1 a, 2 b-c")]
    [InlineData("Segment", "", true, "")]
    public void Cells_say_what_was_written_and_whether_all_of_it_could_be_read(string kind, string text, bool isRead, string expected)
    {
        CustomKeyValue cell = kind switch
        {
            "SI" => new SI_KeyValue(),
            "II" => new II_KeyValue(),
            "IS" => new IS_KeyValue(),
            "IFL" => new IFL_KeyValue(),
            "IIL" => new IIL_KeyValue(),
            _ => new SkillSegment(),
        };
        Assert.Equal(isRead, cell.SetValue(text));
        Assert.Equal(expected, cell switch
        {
            SI_KeyValue pair => $"{pair.ItemName} {pair.ItemVaule}",
            II_KeyValue pair => $"{pair.ItemName} {pair.ItemVaule}",
            IS_KeyValue pair => $"{pair.ItemName} {pair.ItemVaule}",
            IFL_KeyValue list => $"{list.ItemName} {string.Join('/', list.ItemVaule)}",
            IIL_KeyValue list => $"{list.ItemName} {string.Join('/', list.ItemVaule)}",
            _ => string.Join(", ", ((SkillSegment)cell).values.Select(fragment => $"{fragment.ItemName} {fragment.ItemVaule}")),
        });
    }

    [Theory]
    [InlineData("0,atkRatio:1,0.1?0.3", "0 atkRatio 1 0.1..0.3  <0, 0, 0>")]
    [InlineData("2,pos:0,1|2|3", "2 pos 0 0..0  <1, 2, 3>")]
    [InlineData("2,pos:0,1|2", "2 pos 0 0..0  <0, 0, 0>")]
    [InlineData("4,flag:0,true", "4 flag 0 0..0 true <0, 0, 0>")]
    [InlineData("0,atk,1?2", "0 atk 0 0..0  <0, 0, 0>", true)]
    [InlineData("3,atk:1,5", "3 atk 1 5..0  <0, 0, 0>", true)]
    [InlineData("3,atk:1", "0  0 0..0  <0, 0, 0>", true)]
    public void A_correction_keeps_what_stands_before_a_missing_part(string text, string expected, bool isLogged = false)
    {
        LibraryLog log = new();
        SkillCorrList list = new();
        list.SetValue(text + ";");
        SkillCorrection one = Assert.Single(list.values);
        Assert.Equal(expected, $"{one.valueType} {one.key} {one.overlapType} {one.minValue}..{one.maxValue} {one.strValue} {one.vecValue}");
        Assert.Equal(isLogged ? [$"Error: SkillCorrection::SetValue value = {text}"] : [], log.Take());
    }

    [Fact]
    public void Scripts_read_rows_by_the_names_of_their_columns()
    {
        SerializerHashTable row = new() { ["two"] = "2", ["yes"] = "TRUE", ["no"] = "yes", ["ink"] = "FF8000", ["short"] = "FFF", ["list"] = "1;;x", ["empty"] = "", ["path"] = "0,0,1:1,2", ["pairs"] = "a:1;b:2" };
        Assert.Equal((false, true, true), (row.GetBool("two", true), row.GetBool("yes", false), row.GetBool("no", true)));
        Assert.Equal((2, 7, 2.5f), (row.GetByte("two", 0), row.GetInt("yes", 7), row.GetFloat("none", 2.5f)));
        Assert.Equal((1f, 0.502f, Color.Clear), (row.GetColor("ink").R, MathF.Round(row.GetColor("ink").G, 3), row.GetColor("short")));
        Assert.Equal([1, 0], row.GetIntList("list")!);
        Assert.Equal([2], row.SplitInt("two")!);
        Assert.Null(row.SplitInt("empty"));
        Assert.Empty(row.SplitInt("none")!);
        Assert.Equal(["<0, 0, 1>", "<0, 0, 0>"], row.GetVector3List("path")!.Select(point => point.ToString()));
        Assert.Equal(["a1", "b2"], row.GetKeyValueList<SI_KeyValue>("pairs")!.Select(pair => pair.ItemName + pair.ItemVaule));
        row.GetPair("pairs", out string key, out int value);
        Assert.Equal(("a", 0), (key, value));
        row.GetPair("two", out key, out value);
        Assert.Equal(("", 0), (key, value));
    }
}
