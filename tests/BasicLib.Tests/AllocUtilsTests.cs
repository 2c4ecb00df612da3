using System.Reflection;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class AllocUtilsTests
{
    [AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
    private sealed class MarkAttribute(string name) : System.Attribute
    {
        public string Name => name;
    }

    [Mark("base")]
    public class Root;

    [Mark("first")]
    [Mark("second")]
    public class Branch : Root;

    public class Leaf : Branch
    {
        public Leaf() => throw new InvalidOperationException("no leaf");
    }

    public class Shell<T>;

    public class Wrapped<T> : Shell<T>;

    public class Nut : Wrapped<int>;

    private static readonly Assembly s_tests = typeof(AllocUtilsTests).Assembly;

    [Fact]
    public void Classes_are_found_by_name_and_made()
    {
        using HeadlessHost host = new();
        Assert.Empty(AllocUtils.GetAllSubTypes(typeof(Root), allDomain: false));
        Assert.IsType<Branch>(AllocUtils.CreateVar(typeof(Branch).FullName!));
        AllocUtils.Init(new HashSet<string> { s_tests.GetName().Name!, "Launch" });
        Assert.Equal([typeof(Branch), typeof(Leaf)], AllocUtils.GetAllSubTypes(typeof(Root), allDomain: false));
        Assert.Equal([typeof(Branch), typeof(Leaf)], AllocUtils.GetAllSubTypes(typeof(Root), allDomain: true));
        Assert.Equal([typeof(Nut)], AllocUtils.GetAllSubTypes(typeof(Shell<int>), allDomain: false));
        Assert.IsType<Root>(AllocUtils.CreateVar<Root>());
        Assert.Equal(typeof(Define), AllocUtils.GetType("Velmora.BasicLib.Defines.Define"));
        Assert.Null(AllocUtils.CreateVar("No.Such"));
        Assert.Equal("no leaf", Assert.Throws<InvalidOperationException>(() => AllocUtils.CreateVar(typeof(Leaf))).Message);
    }

    [Fact]
    public void Attributes_are_gathered_with_the_inherited_ones()
    {
        using HeadlessHost host = new();
        string[] expected = ["first", "second", "base", "first", "second", "base"];
        Assert.Equal(expected, AllocUtils.GetAttribute<MarkAttribute>(typeof(Root), s_tests).Select(mark => mark.Name));
        Assert.Equal(expected, AllocUtils.GetAttribute<MarkAttribute>(typeof(Root), allDomain: true).Select(mark => mark.Name));
        Assert.Equal(["base", .. expected], AllocUtils.GetAttribute<MarkAttribute>(s_tests).Select(mark => mark.Name));
    }

    [Fact]
    public void Collections_are_made_and_copied()
    {
        Assert.Equal((0, 16), (AllocUtils.CreateList<int>(-5).Capacity, AllocUtils.CreateList<int>(16).Capacity));
        Assert.Throws<OverflowException>(() => AllocUtils.CreateArray<byte>(2147483648L));
        Assert.Throws<OverflowException>(() => AllocUtils.CreateArray<byte>(-1));

        int[] array = [9, 9, 9, 9, 9];
        new[] { 1, 2, 3 }.CopyTo(ref array);
        Assert.Equal(",1,2,3,9,9", array.ArrayToString());
        Assert.Equal("", Array.Empty<int>().ArrayToString());
        List<int> list = [0];
        new List<int> { 1, 2 }.CopyTo(ref list);
        Assert.Equal([0, 1, 2], list.EachToArray());
        Dictionary<int, int> map = new() { [1] = 1 };
        Assert.Throws<ArgumentException>(() => new Dictionary<int, int> { [1] = 2 }.CopyTo(ref map));
    }
}
