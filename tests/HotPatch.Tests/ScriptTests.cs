using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.HotPatch.Tests;

public class ScriptTests
{
    public enum Mood
    {
        Calm,
        Angry = 5,
    }

    public delegate void Ask();

    public interface IPanel
    {
        bool Open(string title, ref int count, out string text);

        void Close();
    }

    /// <summary>Classes that are closed by name may still be handed out by a game class that finds them itself.</summary>
    public static readonly Type Closed = typeof(HeadlessHost).Assembly.GetType("Velmora.Engine.KeyStore")!;

    public class Unit
    {
        public static readonly List<Unit> All = [];
        public int Health = 10;
        public Vector3 Place;
        private int _secret = 3;

        public Unit(string name) => Name = name;

        public event Action<int>? Hurt;

        public string Name { get; set; }
        public Mood Mood { get; set; }
        public Func<int, int>? Armour { get; set; }
        public Ask? Asked { get; set; }
        public Dictionary<string, int> Bag { get; } = new() { ["gold"] = 7 };

        public int Hit(int damage)
        {
            damage = Armour?.Invoke(damage) ?? damage;
            Health -= damage;
            Hurt?.Invoke(damage);
            return Health;
        }

        public string Say(int number) => $"int {number}";
        public string Say(float number) => $"float {number}";
        public string Say(string text, int times = 2) => $"text {text} {times}";
        public string Say(Mood mood) => $"mood {mood}";
        public string Say(params object[] parts) => $"{parts.Length} parts";
        public bool Try(string key, ref int count, out string text) => (text = key + count++) != "";
        public T? Find<T>() where T : class => this as T;
        public static int Sum(List<int> numbers) => numbers.Sum();
        public static string KindOf<T>(T value) => typeof(T).Name;
        public void Fail() => throw new InvalidOperationException("out of mana");
        public int Secret() => _secret;
    }

    private static LuaMachine NewMachine(params (string Name, string Text)[] scripts) =>
        new(name => scripts.FirstOrDefault(script => script.Name == name).Text);

    [Theory]
    [InlineData("return 1 + 1, 'a', nil, true", 2, "a", null, true)]
    [InlineData("return 2^40 // 1 | 0, 0.5", 1L << 40, 0.5)]
    [InlineData("local u = Unit('x'); u.Name = u.Name .. 'é'; return u.Name, #u.Name", "xé", 3)]
    [InlineData("local u = Unit('x'); return u:Hit(3), u.Health", 7, 7)]
    [InlineData("return Unit('x'):Say(1), Unit('x'):Say(1.5), Unit('x'):Say('a'), Unit('x'):Say('a', 3)", "int 1", "float 1.5", "text a 2", "text a 3")]
    [InlineData("return Unit('x'):Say(), Unit('x'):Say('a', 'b', {})", "0 parts", "3 parts")]
    [InlineData("local u = Unit('x'); u.Mood = CS.Velmora.HotPatch.Tests.ScriptTests.Mood.Angry; return u:Say(u.Mood), u.Mood == CS.Velmora.HotPatch.Tests.ScriptTests.Mood.Angry, u.Mood.value__", "mood Angry", true, 5)]
    [InlineData("local u = Unit('x'); u.Mood = 5; local seen = { [u.Mood] = 'here' }; return seen[u.Mood]", "here")]
    [InlineData("return Unit('x'):Try('k', 4)", true, 5, "k4")]
    [InlineData("local u = Unit('x'); return u:Find(Unit) == u, Unit.KindOf(u), Unit.KindOf('x')", true, "Unit", "String")]
    [InlineData("local u = Unit('x'); u.Armour = function(d) return d // 2 end; return u:Hit(8)", 6)]
    [InlineData("local u, sum = Unit('x'), 0; local f = function(d) sum = sum + d end; u:add_Hurt(f); u:Hit(2); u:remove_Hurt(f); u:Hit(3); return sum", 2)]
    [InlineData("local u = Unit('x'); u.Place = CS.System.Numerics.Vector3(1, 2, 3) * 2; return u.Place.Y, tostring(u.Place - u.Place)", 4.0, "<0, 0, 0>")]
    [InlineData("local u = Unit('x'); u._secret = 9; return u:Secret()", 9)]
    [InlineData("local u = Unit('x'); Unit.All:Add(u); return #Unit.All, Unit.All[0] == u", 1, true)]
    [InlineData("local n = 0; for k, v in pairs(Unit('x').Bag) do n = n + v .. k end return n", "7gold")]
    [InlineData("local l = CS.System.Collections.Generic.List(CS.System.Int32)(); l:Add(4); l:Add(5); l[0] = 6; local s = 0; for i, v in pairs(l) do s = s + i * v end return s, l[0]", 5, 6)]
    [InlineData("local u = Unit('x'); local next = coroutine.wrap(function() u.Armour = function(d) return d end coroutine.yield(u:Hit(1)) return u:Hit(2) end); return next(), next()", 9, 7)]
    [InlineData("return Unit.Sum({ 4, 5, 6 })", 15)]
    [InlineData("CS.Velmora.Engine.Device.OpenPage('https://a.b/') CS.Velmora.Engine.Device.OpenPage('file:///bin/sh') return #CS.Velmora.Engine.App.Host.OpenedPages", 1)]
    [InlineData("return select('#', pcall(Unit('x').Fail, Unit('x'))), (pcall(error))", 2, false)]
    public void Scripts_use_classes_of_the_game(string script, params object?[] expected)
    {
        using HeadlessHost host = new();
        using LuaMachine machine = NewMachine();
        machine.Run("Unit = CS.Velmora.HotPatch.Tests.ScriptTests.Unit", "Global");
        Assert.Equal(expected, machine.Run(script, "Test"));
    }

    [Theory]
    [InlineData("return os or io or package or dofile or loadfile or luanet or import or debug.getregistry")]
    [InlineData("return (load(string.dump(function() end)))")]
    [InlineData("return (pcall(function() return CS.System.IO.File end))")]
    [InlineData("return (pcall(function() return CS.Velmora.HotPatch.Tests.ScriptTests.Ask.CreateDelegate end))")]
    [InlineData("local u = CS.Velmora.HotPatch.Tests.ScriptTests.Unit('x'); u.Asked = function() end; return (pcall(function() return u.Asked.Method end))")]
    [InlineData("return (pcall(function() return CS.Velmora.HotPatch.Tests.ScriptTests.Unit('x').MemberwiseClone end))")]
    [InlineData("return (pcall(function() return CS.System.Diagnostics.Process end))")]
    [InlineData("return (pcall(function() return CS.System.Activator end))")]
    [InlineData("return (pcall(function() return Unit:GetType().Assembly end))")]
    [InlineData("return (pcall(function() return Unit('x'):GetType().BaseType.Assembly end))")]
    [InlineData("return (pcall(function() return Unit('x').Armour.Method end))")]
    [InlineData("return (pcall(function() return CS.Velmora.Engine.KeyStore end))")]
    [InlineData("return (pcall(function() return CS.Velmora.Engine.LuaApi end))")]
    [InlineData("return (pcall(function() return CS.Velmora.Engine.ScriptClass end))")]
    [InlineData("return (pcall(function() return CS.Velmora.Engine.LuaMachine(function() end)._main end))")]
    [InlineData("return (pcall(function() return CS.Velmora.Engine.App.Host.OpenPage end))")]
    [InlineData("return (pcall(function() return CS.Velmora.HotPatch.Tests.ScriptTests.Closed.Ask end))")]
    [InlineData("return (pcall(function() return CS.Velmora.HotPatch.Tests.ScriptTests.Closed() end))")]
    [InlineData("return (pcall(setmetatable, CS, {}))")]
    [InlineData("return getmetatable(Unit)")]
    public void The_machine_below_is_closed_to_scripts(string script)
    {
        using HeadlessHost host = new();
        using LuaMachine machine = NewMachine();
        machine.Run("Unit = CS.Velmora.HotPatch.Tests.ScriptTests.Unit", "Global");
        Assert.True(machine.Run(script, "Test")[0] is null or false);
    }

    [Theory]
    [InlineData("local a\nlocal b = a.c", "Sample:2: attempt to index a nil value (local 'a')")]
    [InlineData("\n\nlocal = 3", "Sample:3: <name> expected near '='")]
    [InlineData("Unit('x'):Fail()", "Sample:1: out of mana")]
    [InlineData("\nUnit('x').Healt = 3", "Sample:2: Unit has no member Healt")]
    [InlineData("return Unit('x').Health.y", "Sample:1: attempt to index a number value (field 'Health')")]
    [InlineData("Unit('x').Health = 'low'", "Sample:1: a string cannot be used as Int32")]
    [InlineData("Unit('x'):Hit({})", "Sample:1: Unit.Hit does not take (a table); there is (Int32)")]
    [InlineData("Unit('x').Hit(3)", "Sample:1: Hit was called on a number; it needs an object of Unit, as in object:Hit()")]
    [InlineData("return CS.Velmora.Nobody", "Sample:1: there is no class or namespace Velmora.Nobody")]
    [InlineData("require 'Nobody'", "Sample:1: there is no script Nobody")]
    [InlineData("\nhotfix(Unit, 'Hitt', print)", "Sample:2: Velmora.HotPatch.Tests.ScriptTests+Unit has no method Hitt of its own that can be replaced")]
    [InlineData("\nfor _ in pairs(Unit('x')) do end", "Sample:2: an object of Unit has no items")]
    [InlineData("\nassert(Unit('x').Armour)", "Sample:2: assertion failed!")]
    [InlineData("return Unit('x'):Fail()", "Sample:1: out of mana")]
    [InlineData("local u = Unit('x')\nu.Armour = function()\n  return u:Fail()\nend\nu:Hit(1)", "Sample:2: out of mana")]
    [InlineData("local u = Unit('x')\nu.Armour = function() return 'much' end\nu:Hit(1)", "Sample:2: the function that begins here returns the wrong kind of value: a string cannot be used as Int32")]
    [InlineData("local u = Unit('x'); u.Armour = function() error('broken') end; u:Hit(1)", "Sample:1: broken")]
    [InlineData("local u = Unit('x'); u.Armour = function(damage) return u:Hit(damage) end; u:Hit(1)", "Sample:1: C stack overflow")]
    public void An_error_names_script_and_line(string script, string message)
    {
        using LuaMachine machine = NewMachine();
        machine.Run("Unit = CS.Velmora.HotPatch.Tests.ScriptTests.Unit", "Global");
        Assert.Equal(message, Assert.Throws<ScriptException>(() => machine.Run(script, "Sample")).Message);
    }

    [Fact]
    public void What_failed_in_the_game_stays_known()
    {
        using LuaMachine machine = NewMachine();
        ScriptException failure = Assert.Throws<ScriptException>(() => machine.Run("CS.Velmora.HotPatch.Tests.ScriptTests.Unit('x'):Fail()", "Sample"));
        Assert.Contains(nameof(Unit.Fail), Assert.IsType<InvalidOperationException>(failure.InnerException).StackTrace);
    }

    [Fact]
    public void A_module_keeps_its_globals_and_sees_those_of_all()
    {
        using LuaMachine machine = NewMachine(("Shared", "count = (count or 0) + 1; return { name = 'shared' }"));
        machine.Run("greeting = 'hello'", "Global");
        LuaTable environment = machine.NewEnvironment();
        machine.Run("Panel = { text = greeting .. ' ' .. require('Shared').name .. require('Shared').name }; function Panel.Who() return this end", "Panel", environment);
        environment["this"] = "me";
        LuaTable panel = (LuaTable)environment["Panel"]!;
        Assert.Equal("hello sharedshared", panel["text"]);
        Assert.Equal("me", ((LuaFunction)panel["Who"]!).Call()[0]);
        Assert.Equal([null, null, 1], machine.Run("return Panel, this, count", "Test"));
    }

    [Fact]
    public void A_table_can_stand_behind_an_interface()
    {
        using LuaMachine machine = NewMachine();
        LuaTable table = (LuaTable)machine.Run("return { Open = function(self, title, count) self.title = title; return true, count + 1, 'opened' end }", "Panel")[0]!;
        IPanel panel = table.As<IPanel>();
        int count = 4;
        Assert.True(panel.Open("Bag", ref count, out string text));
        Assert.Equal(("Bag", 5, "opened"), (table["title"], count, text));
        Assert.Equal("Panel:1: no such function Close", Assert.Throws<ScriptException>(panel.Close).Message);

        LuaTable environment = machine.NewEnvironment();
        machine.Run("Shop = {}", "Shop", environment);
        Assert.Equal("Shop:1: no such function Close", Assert.Throws<ScriptException>(((LuaTable)environment["Shop"]!).As<IPanel>().Close).Message);
    }

    [Fact]
    public void Neither_side_keeps_what_the_other_has_dropped()
    {
        using LuaMachine machine = NewMachine();
        WeakReference unit = PassThrough(machine);
        for (int i = 0; i < 3; i++)
        {
            machine.Run("collectgarbage()", "Test");
            GC.Collect();
            GC.WaitForPendingFinalizers();
            machine.Tick();
        }
        Assert.False(unit.IsAlive);
        Assert.Equal([0], machine.Run("local n = 0; for _ in pairs(weak) do n = n + 1 end return n", "Test"));

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference PassThrough(LuaMachine machine)
        {
            Unit unit = new("x");
            LuaFunction keep = (LuaFunction)machine.Run("weak = setmetatable({}, { __mode = 'k' }); return function(unit) local t = { unit }; weak[t] = true; return t end", "Test")[0]!;
            Assert.Same(unit, ((LuaTable)keep.Call(unit)[0]!)[1]);
            return new WeakReference(unit);
        }
    }

    [Fact]
    public void A_destroyed_object_is_nil()
    {
        using HeadlessHost host = new();
        using LuaMachine machine = NewMachine();
        SceneObject thing = new("thing");
        LuaFunction isNil = (LuaFunction)machine.Run("return function(thing) return thing == nil end", "Test")[0]!;
        Assert.Equal(false, isNil.Call(thing)[0]);
        EngineObject.DestroyNow(thing);
        Assert.Equal(true, isNil.Call(thing)[0]);
    }

    [Fact]
    public void Scripts_run_on_their_own_thread_and_end_with_their_machine()
    {
        using HeadlessHost host = new();
        LuaMachine machine = NewMachine();
        LuaFunction function = (LuaFunction)machine.Run("return function(machine) machine:Dispose() return 'done' end", "Test")[0]!;
        Exception? elsewhere = null;
        _ = Background.Run(() => { elsewhere = Record.Exception(() => function.Call()); });
        host.Step();
        Assert.Equal("Scripts run on the main thread only.", elsewhere?.Message);
        Assert.Equal("done", function.Call(machine)[0]);
        Assert.Throws<ObjectDisposedException>(() => function.Call(machine));
    }
}
