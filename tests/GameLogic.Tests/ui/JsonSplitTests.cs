using Xunit;

namespace Velmora.GameLogic.Tests;

public class JsonSplitTests
{
    [Theory]
    [InlineData("""{"a":1}""")]
    [InlineData("""{ "a" : "b c" , "d" : 2 }""")]
    [InlineData("""{"a":"say \"hi\"","b":'x'}""")]
    [InlineData("""{"a":{"b":1}}""")]
    [InlineData("""{"a":{"b":{"c":[1,2]},"d":{}},"e":3}""")]
    [InlineData("[1,2]")]
    [InlineData("""["a"]""")]
    [InlineData("""[{"a":1},{"b":2}]""")]
    [InlineData("{a:1}")]
    public void Objects_and_arrays_pass(string json) => Assert.True(JsonSplit.IsJson(json));

    [Theory]
    [InlineData("{a:1,b:2}", 5)]
    [InlineData("[1,-2]", 3)]
    [InlineData("[true]", 1)]
    [InlineData("x}", 0)]
    [InlineData("""{"a":1""", 0)]
    [InlineData("{a:{", 0)]
    [InlineData("""{"a":[""", 0)]
    [InlineData("{", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    [InlineData("plain text", 0)]
    [InlineData("""{"a":{"b":{c:1,d:2},"e":{}}}""", 15)]
    public void Faults_are_found(string? json, int index) => Assert.Equal((false, index), (JsonSplit.IsJson(json, out int found), found));

    [Theory]
    [InlineData(200, true)]
    [InlineData(1000, false)]
    [InlineData(1000000, false)]
    public void Too_many_objects_inside_each_other_are_refused(int depth, bool isAccepted) =>
        Assert.Equal(isAccepted, JsonSplit.IsJson(string.Concat(Enumerable.Repeat("""{"a":""", depth)) + "1" + new string('}', depth)));
}
