using System.Numerics;

namespace Velmora.Bench;

/// <summary>What it costs to move many figures.</summary>
internal sealed class FigureFigures : Figures
{
    private const int Count = 300, Frames = 300;

    public override void Measure()
    {
        using HeadlessHost host = new();
        string[] kinds = ["monsters/Jackal", "monsters/Beetle", "monsters/Imp", "monsters/Brute"];
        List<AnimationPlayer> players = [];
        for (int i = 0; i < Count; i++)
        {
            SceneObject template = Resources.Load<SceneObject>("units/" + kinds[i % kinds.Length])!;
            players.Add(SceneObject.Instantiate(template, new Vector3(i % 20, 0f, i / 20), Quaternion.Identity).GetComponent<AnimationPlayer>()!);
        }
        int frame = 0;
        void Step()
        {
            // Now and then each of them begins something else.
            players[frame % Count].CrossFade(frame / Count % 2 == 0 ? "run" : "attack", 0.05f);
            frame++;
            AnimationPlayer.AdvanceAll(1f / 60f);
        }
        Print($"{Count} figures moving", Median(Frames, Step));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Step();
        }
        Print("allocated for that in a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
        MeasurePuppet();
    }

    private static void MeasurePuppet()
    {
        using HeadlessHost host = new();
        new SceneObject("camera").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        SceneObject canvas = new("canvas", typeof(RectTransform), typeof(Canvas), typeof(PuppetGraphic)) { Layer = Layers.UI };
        canvas.GetComponent<PuppetGraphic>()!.Puppet = Resources.Load<Puppet>("puppets/Fennec");
        Print("a frame with a puppet on a panel", Median(Frames, () => host.Step()));
        long before = GC.GetAllocatedBytesForCurrentThread();
        host.Run(5f);
        Print("allocated for that in a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / 300.0, "bytes");
    }
}
