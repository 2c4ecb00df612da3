using System.Collections;
using Xunit;

namespace Velmora.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private sealed class Owner : Component;

    private sealed class Errand : AsyncOperation;

    private readonly HeadlessHost _host = new();
    private readonly Owner _owner = new SceneObject("owner").AddComponent<Owner>();
    private readonly List<string> _diary = [];

    public void Dispose() => _host.Dispose();

    private string Diary(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            _host.Step(0.1f);
            _diary.Add("|");
        }
        string all = string.Join("", _diary);
        _diary.Clear();
        return all;
    }

    [Fact]
    public void Steps_wait_for_what_they_yield()
    {
        Errand errand = new();
        Routine other = _owner.StartRoutine(Count("x", 2));
        Routine routine = _owner.StartRoutine(All());
        Assert.Equal("x1a", Diary(0));
        Assert.Equal("x2b1|2|c|||d||", Diary(7));
        errand.IsDone = true;
        // Whatever is yielded takes a frame, also when it is over already.
        Assert.Equal("|e|", Diary(2));
        Assert.False(routine.IsRunning || other.IsRunning);

        IEnumerator All()
        {
            _diary.Add("a");
            yield return null;
            _diary.Add("b");
            yield return Count("", 2);
            _diary.Add("c");
            yield return new WaitSeconds(0.25f);
            _diary.Add("d");
            yield return errand;
            yield return other;
            _diary.Add("e");
        }
    }

    [Fact]
    public void A_stop_is_harmless_at_any_moment()
    {
        Component.StopRoutine(null);
        Routine outer = _owner.StartRoutine(Count("a", 9));
        outer.Stop();
        outer.Stop();
        Routine? self = null;
        self = _owner.StartRoutine(StopsItself());
        Assert.Equal("a1b", Diary(0));
        Assert.Equal("c||", Diary(2));
        Assert.False(outer.IsRunning || self.IsRunning);

        IEnumerator StopsItself()
        {
            _diary.Add("b");
            yield return null;
            _diary.Add("c");
            self!.Stop();
            yield return null;
            _diary.Add("never");
        }
    }

    [Fact]
    public void Routines_end_with_their_owner_and_with_their_own_failures()
    {
        using LogLines log = new();
        SceneObject thing = new("thing");
        Owner resting = thing.AddComponent<Owner>(), failing = new SceneObject("failing").AddComponent<Owner>();
        resting.StartRoutine(Count("a", 9));
        failing.StartRoutine(Fails());
        _owner.StartRoutine(Count("b", 9));
        thing.SetActive(false);
        Assert.Equal("a1b1b2|", Diary(1));
        Assert.Contains("failing", Assert.Single(log.Take()));
        thing.SetActive(true);
        EngineObject.DestroyNow(_owner);
        Assert.Equal("|", Diary(1));

        static IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("as always");
        }
    }

    [Fact]
    public void A_routine_that_switches_its_own_object_off_at_once_goes_no_further()
    {
        Routine routine = _owner.StartRoutine(Leaves());
        _owner.SceneObject.SetActive(true);
        Assert.False(routine.IsRunning);
        Assert.Equal("a|", Diary(1));

        IEnumerator Leaves()
        {
            _diary.Add("a");
            _owner.SceneObject.SetActive(false);
            yield return null;
            _diary.Add("never");
        }
    }

    private IEnumerator Count(string name, int steps)
    {
        for (int i = 1; i <= steps; i++)
        {
            _diary.Add($"{name}{i}");
            yield return null;
        }
    }
}
