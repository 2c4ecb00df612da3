using System.Diagnostics;
using System.Runtime.CompilerServices;
using Velmora.Engine;
using Xunit;

namespace Velmora.HotPatch.Tests;

internal static class FromModule
{
    public static readonly List<string> Names = [];

    [ModuleInitializer]
    internal static void Register() => Names.Add("module");
}

public class FreshStaticsTests
{
    private class Single<T> where T : new()
    {
        private static T? s_instance;

        public static T Instance => s_instance ??= new T();
    }

    private sealed class Score : Single<Score>
    {
        public int Points;
    }

    private static class Pool<T>
    {
        public static readonly Stack<T> Idle = new([default!]);
    }

    private static class Plain
    {
        public const int Constant = 3;
        public static volatile int Number;
        public static (int A, string? B) Pair;
        public static unsafe int* Pointer;
    }

    private static class Registry
    {
        public static readonly List<string> Names = ["first"];
    }

    private static class Member
    {
        public static readonly int Place = Register("member");

        private static int Register(string name)
        {
            Registry.Names.Add(name);
            return Registry.Names.Count;
        }
    }

    [SetUpOnce]
    private static class Device
    {
        public static readonly object Handle = new();
    }

    private static class Reader
    {
        // Small and hot, so that the runtime would like to bake the value in.
        [MethodImpl(MethodImplOptions.NoInlining)]
        public static Stack<int> Read() => Pool<int>.Idle;
    }

    [SetUpOnce]
    private static class Game
    {
        public static bool Runs;
    }

    private static class Impatient
    {
        public static readonly string Text = Game.Runs ? "ready" : throw new InvalidOperationException("no game");
    }

    [Fact]
    public void Singletons_and_plain_fields_begin_anew_with_each_host()
    {
        using (new HeadlessHost())
        {
            Score.Instance.Points = 5;
            (Plain.Number, Plain.Pair) = (7, (8, "nine"));
            unsafe
            {
                Plain.Pointer = (int*)16;
            }
            Assert.Equal(5, Score.Instance.Points);
        }
        using (new HeadlessHost())
        {
            Assert.Equal(0, Score.Instance.Points);
            Assert.Equal((0, (0, null)), (Plain.Number, Plain.Pair));
            unsafe
            {
                Assert.True(Plain.Pointer == null);
            }
        }
    }

    [Fact]
    public void Each_closed_generic_class_has_its_own_fresh_fields()
    {
        using (new HeadlessHost())
        {
            Pool<int>.Idle.Push(1);
            Pool<string>.Idle.Clear();
            Pool<long>.Idle.Push(1);
        }
        using (new HeadlessHost())
        {
            Assert.Equal((1, 1, 1), (Pool<int>.Idle.Count, Pool<string>.Idle.Count, Pool<long>.Idle.Count));
        }
    }

    [Fact]
    public void A_class_whose_set_up_needs_another_finds_it_fresh()
    {
        for (int round = 0; round < 3; round++)
        {
            using HeadlessHost host = new();
            Assert.Equal(2, Member.Place);
            Assert.Equal(["first", "member"], Registry.Names);
            Assert.Equal(["module"], FromModule.Names);
            FromModule.Names.Add("late");
        }
    }

    [Fact]
    public void Compiled_code_sees_the_new_value_of_a_readonly_field()
    {
        Stack<int> old = Reader.Read();
        for (Stopwatch watch = Stopwatch.StartNew(); watch.ElapsedMilliseconds < 500;)
        {
            Reader.Read();
        }
        using HeadlessHost host = new();
        Assert.NotSame(old, Reader.Read());
    }

    [Fact]
    public void What_a_process_sets_up_once_stays()
    {
        object handle = Device.Handle;
        using HeadlessHost host = new();
        Assert.Same(handle, Device.Handle);
    }

    [Fact]
    public void A_set_up_that_needs_the_running_game_is_named()
    {
        Game.Runs = true;
        Assert.Equal("ready", Impatient.Text);
        Game.Runs = false;
        try
        {
            InvalidOperationException failure = Assert.Throws<InvalidOperationException>(() => new HeadlessHost());
            Assert.Contains(nameof(Impatient), failure.Message);
            // The symbols still lead to the line of the source.
            Assert.Contains("FreshStaticsTests.cs:line ", failure.InnerException!.StackTrace);
        }
        finally
        {
            Game.Runs = true;
        }
    }
}
