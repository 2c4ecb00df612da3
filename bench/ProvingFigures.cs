using System.Numerics;
using Velmora.Engine;
using Velmora.Gallery.Proving;

namespace Velmora.Bench;

/// <summary>What a fight costs on the proving ground, from the first thought to the list of all that is to be drawn.</summary>
internal sealed class ProvingFigures : Figures
{
    private const int Frames = 600;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Chance.Seed(1);
        ProvingGround ground = ProvingGround.Open();
        ground.Most = 60;
        host.Step();
        // He only stands there, so none of them falls.
        ground.Champion.GetComponent<BehaviorTree>()!.Enabled = false;
        // Until every pool has lent out as many as it ever will.
        host.Run(240f);
        int frame = 0;
        void Step()
        {
            // Those of the raiders and these together are about twenty.
            if (frame++ % 6 == 0)
            {
                (float sin, float cos) = MathF.SinCos(frame);
                Missile.Send("effects/skills/StaffShot", "effects/hits/HitChaos", ground.Champion.Heart, new Vector3(sin, 0f, cos), Layers.Mask("NPC"));
            }
            host.Step();
        }
        double median = Median(Frames, Step);
        Print($"frame in which {ground.Raiders.Count} raiders fight one, with {SceneObject.FindComponents<Missile>().Count} shots in the air", median);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Step();
        }
        Print("allocated for that in a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
    }
}
