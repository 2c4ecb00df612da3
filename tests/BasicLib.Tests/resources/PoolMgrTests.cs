/*
 * Checks how PoolMgr hands out copies of a template, takes them back and ends them, with pools
 * found by path or by number. Effect writes down its life-cycle calls, and Other is a type that
 * the pools here do not hold. Variables keep their references after an object ends, so comparing
 * with null asks whether the engine has destroyed it. Destroying takes effect with the next frame,
 * hence the Step before such checks.
 */
using System.Numerics;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class PoolMgrTests
{
    private sealed class Effect : ObjectWarp
    {
        public string Heard = "";

        public override void Instance() => Heard += "made ";
        public override void Allocate() => Heard += "out ";
        public override void Recycle() => Heard += "in ";
    }

    private sealed class Other : ObjectWarp;

    /// <summary>
    /// Makes the template loadable by path. Its name is "spark" whatever the path, which is why log
    /// lines speak of spark.
    /// </summary>
    private static SceneObject Template(string path)
    {
        SceneObject template = new("spark");
        Resources.Give(path, template);
        return template;
    }

    [Fact]
    public void Copies_of_a_path_are_used_again_and_wait_out_of_sight()
    {
        using HeadlessHost host = new();
        Template("Effects/Spark");
        LibraryLog log = new();
        PoolMgr pool = PoolMgr.Ins;
        Effect first = pool.Get<Effect>("Effects/Spark")!, second = pool.Get<Effect>("Effects/Spark")!;
        Assert.NotSame(first, second);
        SceneObject hand = new("hand");
        // Puts the copy under another object, so the position checked below shows that recycling
        // moves it away wherever it was.
        first.Transform.SetParent(hand.Transform);
        pool.Recycle(first);
        Assert.Equal((new Vector3(10000), true, true), (first.Transform.Position, first.inPool, first.invalid));
        Assert.Null(pool.Get<Other>("Effects/Spark"));
        Assert.Same(first, pool.Get<Effect>("Effects/Spark"));
        // The second "out in" is from the request for Other: the copy was taken out, did not fit
        // and went back.
        Assert.Equal(("made out in out in out ", false), (first.Heard, first.invalid));
        Assert.Null(pool.Get<Effect>("Effects/None"));
        Assert.Equal("Warning: PoolMgr::Init failed , not found path => Effects/None", log.Take()[^1]);
        // The pool holds one reference to its template however many copies it made, and a failed
        // lookup leaves none behind.
        Assert.Equal((1, 0), (BundleAssetCache.GetAsset("Effects/Spark")!.referenceCount, BundleAssetCache.GetAsset("Effects/None")!.referenceCount));
    }

    [Fact]
    public void A_copy_whose_pool_has_ended_ends_when_it_comes_back()
    {
        using HeadlessHost host = new();
        SceneObject template = Template("a");
        LibraryLog log = new();
        PoolMgr pool = PoolMgr.Ins;
        Assert.True(pool.TryPreLoad<Effect>(7, template, 2, 3));
        // The number is taken, so this and the next call leave the first pool as it is; together
        // they write a single warning.
        Assert.False(pool.TryPreLoad<Effect>(7, "a", 2, 3));
        pool.PreLoad<Effect>(7, null, 1, 1);
        ObjectWarp used = pool.Get(7)!, idle = pool.Get(7)!;
        // Moved out from under the pool, this copy is still in use and outlives the reset, while
        // the idle one goes with it.
        used.Transform.SetParent(null);
        pool.Recycle(idle);
        // Ends pools of Other alone, so pool 7, which holds Effect, must remain.
        pool.Destroy<Other>();
        Assert.True(pool.Has(7));
        pool.ResetPool();
        host.Step();
        Assert.True(idle == null && used != null);
        // No pool with this number is left to take the copy, so it is destroyed and a warning is
        // logged.
        pool.Recycle(used!);
        host.Step();
        Assert.True(used == null);
        Assert.Null(pool.Get(7));
        pool.Destroy(7);
        Assert.Equal(
            [
                "Warning: GameObjectPool is already init .",
                "Warning: Object pool is not initialized poolId => 7 element => spark",
                "Warning: Object pool is not initialized",
                "Error: Object pool is not initialized",
            ],
            log.Take());
    }

    [Fact]
    public void A_copy_that_was_destroyed_in_use_is_not_taken_back()
    {
        using HeadlessHost host = new();
        PoolMgr.Ins.PreLoad<Effect>(7, Template("a"), 2, 0);
        LibraryLog log = new();
        ObjectWarp lost = PoolMgr.Ins.Get(7)!;
        // Ends at once, not with the next frame, so the pool is handed a dead object; its name in
        // the log is empty.
        EngineObject.DestroyNow(lost.SceneObject);
        PoolMgr.Ins.Recycle(lost);
        Assert.NotSame(lost, PoolMgr.Ins.Get(7));
        Assert.Equal(["Error: CObjectPools::CheckExist element = "], log.Take());
    }

    [Fact]
    public void Only_what_is_in_use_is_taken_back()
    {
        using HeadlessHost host = new();
        PoolMgr.Ins.PreLoad<Effect>(7, Template("spark"), 3, 0);
        LibraryLog log = new();
        ObjectWarp first = PoolMgr.Ins.Get(7)!, second = PoolMgr.Ins.Get(7)!, ended = PoolMgr.Ins.Get(7)!, gone = PoolMgr.Ins.Get(7)!;
        PoolMgr.Ins.Recycle(first);
        PoolMgr.Ins.Recycle(second);
        // Already back in the pool. Taking it twice would let two users get the same copy, so it
        // is refused with an error.
        PoolMgr.Ins.Recycle(first);
        ended.Destroy();
        PoolMgr.Ins.Recycle(ended);
        // This one does not know yet that it goes with its object.
        EngineObject.Destroy(gone.SceneObject);
        // Still alive at this moment, so it is accepted without an error and dies in the pool
        // during the Step.
        PoolMgr.Ins.Recycle(gone);
        host.Step();
        ObjectWarp[] next = [PoolMgr.Ins.Get(7)!, PoolMgr.Ins.Get(7)!, PoolMgr.Ins.Get(7)!];
        // The last one back is the first one out: gone is passed over as dead, then come second
        // and first, and the third has to be a new copy.
        Assert.Equal([second, first], next[..2]);
        Assert.True(next[2] != null && next[2] != first && next[2] != second);
        Assert.Equal(Enumerable.Repeat("Error: PoolGroup::Recycle this is not in use, element = spark", 2), log.Take());
    }

    [Fact]
    public void What_is_idle_for_long_goes_one_a_frame_down_to_the_initial_count()
    {
        using HeadlessHost host = new();
        PoolMgr pool = PoolMgr.Ins;
        pool.PreLoad<Effect>(7, Template("a"), 10, 2);
        ObjectWarp[] copies = [.. Enumerable.Range(0, 5).Select(_ => pool.Get(7)!)];
        Array.ForEach(copies, pool.Recycle);
        // Idle for 119 seconds, all five are still there. After 180.5 seconds in total three have
        // gone and the initial 2 stay.
        host.Run(119f);
        Assert.Equal(5, Alive());
        host.Run(61.5f);
        Assert.Equal(2, Alive());

        int Alive() => copies.Count(copy => copy != null);
    }

    [Fact]
    public void Single_objects_are_kept_by_number()
    {
        using HeadlessHost host = new();
        SceneObject old = new("old"), fresh = new("fresh");
        PoolMgr.Ins.PreSingleLoad(1, old);
        // The number is in use already: the new object takes the place of the old one, which is
        // destroyed.
        PoolMgr.Ins.PreSingleLoad(1, fresh);
        host.Step();
        Assert.True(old == null);
        Assert.Same(fresh, PoolMgr.Ins.GetSingle(1));
        PoolMgr.Ins.DestroySingle(1);
        host.Step();
        Assert.True(fresh == null);
        Assert.Null(PoolMgr.Ins.GetSingle(1));
    }
}
