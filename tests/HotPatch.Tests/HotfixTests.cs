using Velmora.Engine;
using Xunit;

namespace Velmora.HotPatch.Tests;

public class HotfixTests
{
    private class Hero(string name)
    {
        public string Name = name;
        public List<string> Diary = ["made"];

        public Hero() : this("nobody") => Diary.Add("named");

        public int Level { get; set; } = 1;

        public int Strike(int power) => power * Level;

        public string Strike(string shout) => shout + "!";

        public T Choose<T>(T first, T second) => first;

        public bool TryPay(ref int gold, int price, out string note)
        {
            (gold, note) = (gold - price, "paid");
            return true;
        }

        public static int Count(List<int> items) => items.Count;
    }

    private class Chest<T>
    {
        public T? Content { get; private set; }

        public void Put(T content) => Content = content;
    }

    private sealed class Ticker : Component
    {
        public static int Ticks;

        protected override void Update() => Ticks++;
    }

    [Theory]
    [InlineData("Strike", "function(self, power) return old(self, power) + 1 end", "return Hero():Strike(5), Hero():Strike(5)", 6, 6)]
    [InlineData("Strike", "function(self, power) return type(power) == 'string' and old(self, power) or 0 end", "return Hero():Strike('ha'), Hero():Strike(5)", "ha!", 0)]
    [InlineData(".ctor", "function(self, name) if name then old(self, name) end self.Level = 7 end", "local h = Hero() return h.Level, h.Name, #h.Diary", 7, "nobody", 1)]
    [InlineData(".ctor", "function(self, ...) old(self, ...) end", "local h = Hero() return h.Diary[0], h.Diary[1], #h.Diary", "made", "named", 2)]
    [InlineData("Choose", "function(self, a, b) return b end", "return Hero():Choose(1, 2), Hero():Choose('a', 'b')", 2, "b")]
    [InlineData("Choose", "function(self, a, b) return old(self, b, a) end", "return Hero():Choose('a', 'b')", "b")]
    [InlineData("TryPay", "function(self, gold, price) local ok, rest, note = old(self, gold, price) return ok, rest + 1, note .. ' back' end", "return Hero():TryPay(10, 4)", true, 7, "paid back")]
    [InlineData("TryPay", "function() return false end", "return (pcall(Hero().TryPay, Hero(), 10, 4))", true)]
    [InlineData("get_Level", "function(self) return 50 end", "return Hero().Level", 50)]
    [InlineData("Count", "function(items) return old(items) * 2 end", "local l = CS.System.Collections.Generic.List(CS.System.Int32)() l:Add(1) return Hero.Count(l)", 2)]
    public void A_script_replaces_a_method_and_calls_its_own_body(string method, string replacement, string test, params object?[] expected)
    {
        using HeadlessHost host = new();
        using LuaMachine machine = new(static _ => null);
        machine.Run("Hero = CS.Velmora.HotPatch.Tests.HotfixTests.Hero", "Global");
        object?[] before = machine.Run(test, "Test");
        machine.Run($"old = hotfix(Hero, '{method}', {replacement})", "Patch");
        Assert.Equal(expected, machine.Run(test, "Test"));
        machine.Run($"hotfix('Velmora.HotPatch.Tests.HotfixTests+Hero', '{method}', nil)", "Patch");
        Assert.Equal(before, machine.Run(test, "Test"));
    }

    [Fact]
    public void A_patch_of_a_generic_class_holds_for_all_its_kinds()
    {
        using HeadlessHost host = new();
        using LuaMachine machine = new(static _ => null);
        machine.Run("""
            local body
            body = hotfix('Velmora.HotPatch.Tests.HotfixTests+Chest', 'Put', function(self, content)
                body(self, type(content) == 'number' and content + 1 or content .. '!')
            end)
            """, "Patch");
        (Chest<string> texts, Chest<int> numbers) = (new(), new());
        texts.Put("gold");
        numbers.Put(3);
        Assert.Equal(("gold!", 4), (texts.Content, numbers.Content));
    }

    /// <summary>Screens share generic base classes, and a patch for one screen must not reach the others.</summary>
    [Fact]
    public void A_patch_of_one_kind_of_a_generic_class_leaves_the_others()
    {
        using HeadlessHost host = new();
        using LuaMachine machine = new(static _ => null);
        machine.Run("""
            Chest = CS.Velmora.HotPatch.Tests.HotfixTests['Chest`1']
            Text, Thing = Chest(CS.System.String), Chest(CS.System.Object)
            function add(kind, what)
                local body
                body = hotfix(kind, 'Put', function(self, content) body(self, content .. what) end)
            end
            add(Text, '!')
            """, "Patch");
        Assert.Equal(["gold!", "coin"], Fill());
        machine.Run("add(Thing, '?')", "Patch");
        Assert.Equal(["gold!", "coin?"], Fill());
        machine.Run("add(Chest, '.')", "Patch");
        Assert.Equal(["gold!", "coin?"], Fill());
        machine.Run("hotfix(Text, 'Put', nil)", "Patch");
        Assert.Equal(["gold.", "coin?"], Fill());
        machine.Run("hotfix(Chest, 'Put', nil) hotfix(Thing, 'Put', nil)", "Patch");
        Assert.Equal(["gold", "coin"], Fill());

        static object?[] Fill()
        {
            (Chest<string> texts, Chest<object> things) = (new(), new());
            texts.Put("gold");
            things.Put("coin");
            return [texts.Content, things.Content];
        }
    }

    [Fact]
    public void Patches_end_with_their_machine()
    {
        using HeadlessHost host = new();
        using (LuaMachine machine = new(static _ => null))
        {
            machine.Run("hotfix(CS.Velmora.HotPatch.Tests.HotfixTests.Hero, 'Strike', function() return 0 end)", "Patch");
            Assert.Equal(0, new Hero().Strike(3));
        }
        Assert.Equal(3, new Hero().Strike(3));
    }

    [Theory]
    [InlineData("hotfix(Hero, 'Nothing', print)", "has no method Nothing of its own that can be replaced")]
    [InlineData("hotfix('Nobody', 'Nothing', print)", "there is no class Nobody")]
    public void What_cannot_be_replaced_is_named(string script, string message)
    {
        using LuaMachine machine = new(static _ => null);
        machine.Run("Hero = CS.Velmora.HotPatch.Tests.HotfixTests.Hero", "Global");
        Assert.Contains(message, Assert.Throws<ScriptException>(() => machine.Run(script, "Patch")).Message);
    }

    [Fact]
    public void A_failing_patch_is_logged_with_its_line_and_the_game_goes_on()
    {
        using HeadlessHost host = new();
        using LuaMachine machine = new(static _ => null);
        List<string> errors = [];
        Log.Written += (level, text) => errors.Add(text);
        new SceneObject("clock").AddComponent<Ticker>();
        host.Step();
        machine.Run("hotfix(CS.Velmora.HotPatch.Tests.HotfixTests.Ticker, 'Update', function(self)\n  self.Nothing = 1\nend)", "HotfixMain");
        host.Step();
        host.Step();
        Assert.Equal(1, Ticker.Ticks);
        Assert.Equal(2, errors.Count);
        Assert.StartsWith("Ticker on 'clock': HotfixMain:2: Ticker has no member Nothing", errors[0]);
    }
}
