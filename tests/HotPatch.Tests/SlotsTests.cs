using System.Reflection;
using Velmora.Engine;
using Xunit;

[assembly: HotPatch(typeof(Velmora.HotPatch.Tests.SlotsTests), typeof(Velmora.HotPatch.Tests.HotfixTests))]

namespace Velmora.HotPatch.Tests;

public class SlotsTests
{
    private class Base
    {
        public readonly List<string> Diary = ["initialiser"];

        public Base() => Diary.Add("base");

        public virtual string Name() => "base";
    }

    private class Sample(int start) : Base
    {
        public readonly int Start = start + 1;

        public Sample(string text) : this(text.Length)
        {
            for (int i = 0; i < 2; i++)
            {
                Diary.Add(text);
            }
        }

        public int Number { get; set; } = 4;

        public override string Name() => "sample of " + base.Name();

        public static int Twice(int value) => value * 2;

        public T Pick<T>(T first, T second) => Number > 0 ? first : second;

        public void Change(ref int number, out string text, in long more) => (number, text) = (number + 1, "out " + more);

        public int Guarded(int number)
        {
            try
            {
                return number / Number;
            }
            finally
            {
                Diary.Add("finally");
            }
        }

        public IEnumerable<int> Steps()
        {
            yield return 1;
            yield return 2;
        }

        public async Task<int> Later()
        {
            await Task.Yield();
            return 3;
        }

        public int Length(ReadOnlySpan<int> cannotLeaveTheStack) => cannotLeaveTheStack.Length;
    }

    private class Box<T>(T content)
    {
        public T Swap(T other) => (content, content = other).Item1;

        public static string Names<TOther>(TOther other) => $"{typeof(T).Name} {typeof(TOther).Name} {other}";
    }

    private struct Counter(int count)
    {
        public int Count = count;

        public int Add(int more) => Count += more;
    }

    [NoHotPatch]
    private static class Exempt
    {
        public static void Stay()
        {
        }
    }

    private class Question : ConditionTask
    {
        public static void Ask()
        {
        }
    }

    [Fact]
    public void Every_kind_of_method_can_be_replaced_and_its_own_body_called()
    {
        List<string> seen = [];
        using HeadlessHost host = new();
        foreach (MethodBase method in new[] { typeof(Base), typeof(Sample), typeof(Box<>), typeof(Counter) }.SelectMany(MethodsOf))
        {
            Engine.HotPatch.Replace(method, (exact, frame) =>
            {
                seen.Add(exact.Name);
                int first = exact.IsStatic ? 1 : 2;
                object?[] arguments = frame[first..];
                frame[0] = Engine.HotPatch.RunBody(exact, exact.IsStatic ? null : frame[1], arguments);
                arguments.CopyTo(frame, first);
                return true;
            });
        }

        Sample sample = new("ab");
        Assert.Equal(["initialiser", "base", "ab", "ab"], sample.Diary);
        Assert.Equal([".ctor", ".ctor", ".ctor"], seen);
        Assert.Equal(3, sample.Start);
        Assert.Equal("sample of base", sample.Name());
        Assert.Equal(8, Sample.Twice(sample.Number));
        Assert.Equal((5, "x"), (sample.Pick(5, 6), sample.Pick("x", "y")));
        int number = 1;
        sample.Change(ref number, out string text, 7);
        Assert.Equal((2, "out 7"), (number, text));
        Assert.Equal(2, sample.Guarded(8));
        Assert.Equal([1, 2], sample.Steps());
        Task<int> later = sample.Later();
        Assert.True(host.RunUntil(() => later.IsCompletedSuccessfully));
        Assert.Equal("a", new Box<string>("a").Swap("b"));
        Assert.Equal("Int64 String x", Box<long>.Names("x"));
        Counter counter = new(3);
        Assert.Equal((5, 5), (counter.Add(2), counter.Count));

        string[] all = ["Name", "get_Number", "Twice", "Pick", "Change", "Guarded", "Steps", "Later", "Swap", "Names", "Add"];
        Assert.Empty(all.Except(seen));
    }

    [Fact]
    public void A_new_host_finds_every_method_as_it_was_compiled()
    {
        using (HeadlessHost host = new())
        {
            Engine.HotPatch.Replace(typeof(Sample).GetMethod(nameof(Sample.Twice))!, static (_, frame) => (frame[0] = 0) is 0);
            Assert.Equal(0, Sample.Twice(4));
            int elsewhere = 0;
            _ = Background.Run(() => { elsewhere = Sample.Twice(4); });
            host.Step();
            Assert.Equal(8, elsewhere);
        }
        using (new HeadlessHost())
        {
            Assert.Equal(8, Sample.Twice(4));
        }
    }

    [Fact]
    public void An_exempt_method_says_so()
    {
        using HeadlessHost host = new();
        foreach (MethodBase method in new[] { typeof(Exempt).GetMethod(nameof(Exempt.Stay))!, typeof(Question).GetMethod(nameof(Question.Ask))!, typeof(Sample).GetMethod(nameof(Sample.Length))! })
        {
            Assert.Contains(method.Name, Assert.Throws<InvalidOperationException>(() => Engine.HotPatch.Replace(method, static (_, _) => true)).Message);
        }
    }

    [Fact]
    public void Symbols_still_lead_to_the_line_that_failed()
    {
        using HeadlessHost host = new();
        Sample sample = new(1) { Number = 0 };
        string expected = $"{nameof(SlotsTests)}.cs:line {File.ReadLines(ThisFile()).TakeWhile(static line => !line.Contains("number / Number")).Count() + 1}";
        Assert.Contains(expected, Assert.Throws<DivideByZeroException>(() => sample.Guarded(1)).StackTrace);
    }

    private static string ThisFile([System.Runtime.CompilerServices.CallerFilePath] string path = "") => path;

    private static IEnumerable<MethodBase> MethodsOf(Type type) => type
        .GetMembers(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .OfType<MethodBase>()
        .Where(static method => !method.Name.StartsWith('<') && method.Name is not ".cctor" and not nameof(Sample.Length));
}
