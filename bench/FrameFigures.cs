namespace Velmora.Bench;

/// <summary>What a frame costs before the game does anything in it.</summary>
internal sealed class FrameFigures : Figures
{
    private const int Frames = 2000;

    private sealed class Idler : Component
    {
        protected override void Update()
        {
        }
    }

    public override void Measure()
    {
        using HeadlessHost host = new();
        Print("empty frame", Median(Frames, () => host.Step()));
        for (int i = 0; i < 1000; i++)
        {
            new SceneObject("idler").AddComponent<Idler>();
        }
        Print("frame with 1000 components", Median(Frames, () => host.Step()));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            host.Step();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
    }
}
