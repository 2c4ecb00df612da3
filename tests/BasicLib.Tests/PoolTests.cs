using Xunit;

namespace Velmora.BasicLib.Tests;

public class PoolTests
{
    private class Note : IPool
    {
        public string Calls = "";

        public void Instance() => Calls += "made ";
        public void Destroy() => Calls += "destroyed ";
        public void Allocate() => Calls += "out ";
        public void Recycle() => Calls += "in ";
        public override string ToString() => "note";
    }

    private sealed class LongNote : Note;

    [Fact]
    public void The_last_object_given_back_comes_first_and_hears_of_every_move()
    {
        using HeadlessHost host = new();
        Note first = ObjectPoolEx<Note>.Get(), second = ObjectPoolEx<Note>.Get();
        ObjectPoolEx<Note>.Release(first);
        ObjectPoolEx<Note>.Release(second);
        Assert.Same(second, ObjectPoolEx<Note>.Get());
        Assert.Equal("made out in out ", second.Calls);
        Assert.Equal((2, 1, 1), (ObjectPoolEx<Note>.CountAll, ObjectPoolEx<Note>.CountActive, ObjectPoolEx<Note>.CountInactive));
    }

    [Fact]
    public void An_object_is_not_taken_back_twice_in_a_row()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Note note = ObjectPoolEx<Note>.Get();
        ObjectPoolEx<Note>.Release(note);
        ObjectPoolEx<Note>.Release(note);
        ObjectPoolEx<Note>.Release(null!);
        Assert.Equal(1, ObjectPoolEx<Note>.CountInactive);
        Assert.Equal("made out in ", note.Calls);
        Assert.Equal(
            [
                "Error: Internal error. Trying to destroy object that is already released to pool. on peek. element = note",
                "Error: CObjectPools::CheckExist element = ",
            ],
            log.Take());
    }

    [Fact]
    public void Editor_runs_raise_an_error_for_any_object_that_is_back_already()
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: true, Define.Platform.ANDROID, isLogEnable: false);
        Note note = ObjectPoolEx<Note>.Get(), other = ObjectPoolEx<Note>.Get();
        ObjectPoolEx<Note>.Release(note);
        ObjectPoolEx<Note>.Release(other);
        Assert.Contains("already released", Assert.Throws<InvalidOperationException>(() => ObjectPoolEx<Note>.Release(note)).Message);
        LogUtils.Clear();
    }

    [Fact]
    public void Collections_come_back_empty()
    {
        using HeadlessHost host = new();
        List<int> list = ListPool<int>.Get();
        list.Add(1);
        ListPool<int>.Release(list);
        Assert.Same(list, ListPool<int>.Get());
        Assert.Empty(list);
        Assert.Equal(new object[] { 1, 2 }, ArrayPool.Get(new[] { 1, 2 }).ToArray());
    }

    [Fact]
    public void Each_class_has_its_own_pile()
    {
        using HeadlessHost host = new();
        TypesPool<Note> pool = Singler<TypesPool<Note>>.Ins;
        Note note = pool.Get(typeof(Note));
        Assert.Throws<InvalidOperationException>(() => pool.Recycle(new LongNote()));
        pool.Recycle(note);
        Assert.IsType<LongNote>(pool.Get(typeof(LongNote)));
        Assert.Same(note, pool.Get(typeof(Note)));
        pool.Recycle(note);
        pool.Clear();
        Assert.NotSame(note, pool.Get(typeof(Note)));
    }
}
