using Xunit;

namespace Velmora.BasicLib.Tests;

public class ThreadPoolTests
{
    private sealed class Job(Func<ThreadJob.State> work) : ThreadJob
    {
        public int Thread;

        public override State Execute()
        {
            Thread = Environment.CurrentManagedThreadId;
            return work();
        }
    }

    [Fact]
    public void A_job_works_elsewhere_and_comes_back_on_the_main_thread()
    {
        using HeadlessHost host = new();
        List<ThreadJob> back = [];
        Job job = new(() => ThreadJob.State.Succeed);
        job.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, varStore => back.Add((ThreadJob)varStore.GetObject()));
        ThreadPools.Ins.Push(job);
        host.Step();
        host.Step();
        Assert.Same(job, Assert.Single(back));
        Assert.Equal(ThreadJob.State.Succeed, job.resultState);
        Assert.NotEqual(Environment.CurrentManagedThreadId, job.Thread);
        Assert.Equal((0, 0), (ThreadPools.Ins.runingCount, ThreadPools.Ins.waitCount));
    }

    [Fact]
    public void A_job_that_fails_is_logged_and_comes_back_all_the_same()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        bool isBack = false;
        Job job = new(() => throw new InvalidOperationException("bad disk"));
        job.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, _ => isBack = true);
        ThreadPools.Ins.Push(job);
        host.Step();
        host.Step();
        Assert.True(isBack);
        Assert.Equal(ThreadJob.State.None, job.resultState);
        string line = Assert.Single(log.Take());
        Assert.StartsWith("Error: System.InvalidOperationException: bad disk", line);
        Assert.Contains(nameof(A_job_that_fails_is_logged_and_comes_back_all_the_same), line);
    }

    [Fact]
    public void Five_jobs_run_and_the_others_wait_in_line()
    {
        using HeadlessHost host = new(realTime: true);
        using ManualResetEventSlim gate = new();
        using CountdownEvent started = new(5);
        int ended = 0;
        Job[] jobs = [.. Enumerable.Range(0, 7).Select(_ => new Job(Wait))];
        foreach (Job job in jobs)
        {
            job.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, _ => ended++);
            ThreadPools.Ins.Push(job);
        }
        ThreadPools.Ins.Push(jobs[6]);
        Assert.True(started.Wait(TimeSpan.FromMinutes(1)));
        Assert.Equal((5, 2), (ThreadPools.Ins.runingCount, ThreadPools.Ins.waitCount));
        Assert.True(ThreadPools.Ins.Contains(jobs[6]));
        gate.Set();
        Assert.True(host.RunUntil(() => ended == 7));

        ThreadJob.State Wait()
        {
            if (!started.IsSet)
            {
                started.Signal();
            }
            gate.Wait();
            return ThreadJob.State.Succeed;
        }
    }

    [Fact]
    public void The_queue_runs_one_job_after_the_other()
    {
        using HeadlessHost host = new();
        List<int> order = [];
        int running = 0;
        bool overlapped = false;
        for (int i = 0; i < 4; i++)
        {
            int number = i;
            ThreadQueuePools.Ins.Push(new Job(() =>
            {
                overlapped |= Interlocked.Increment(ref running) > 1;
                order.Add(number);
                Interlocked.Decrement(ref running);
                return ThreadJob.State.Succeed;
            }));
        }
        Assert.Equal(3, ThreadQueuePools.Ins.waitCount);
        Assert.True(host.RunUntil(() => ThreadQueuePools.Ins.runingCount == 0));
        Assert.Equal([0, 1, 2, 3], order);
        Assert.False(overlapped);
    }
}
