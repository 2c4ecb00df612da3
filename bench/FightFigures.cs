using System.Numerics;
using Velmora.Engine;
using Velmora.Gallery.Proving;

namespace Velmora.Bench;

/// <summary>What a full fight costs on the proving ground, from the first thought to the list of all that is to be drawn.</summary>
internal sealed class FightFigures : Figures
{
    private const int Frames = 600, Squares = 300, Monsters = 60, Cubes = 3000;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Chance.Seed(1);
        ProvingGround ground = ProvingGround.Open();
        ground.Most = Monsters;
        for (int i = 0; i < Squares; i++)
        {
            Place("tiles/Room", new Vector3(i % 20 - 10, -1f, i / 20) * 6f);
        }
        host.Step();
        // He only stands there, so none of them falls.
        ground.Champion.GetComponent<BehaviorTree>()!.Enabled = false;
        // Until every pool has lent out as many as it ever will.
        host.Run(240f);
        AddHeads(ground.Raiders);
        using EntityWorld burst = Burst();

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
        Print($"frame of a fight with {ground.Raiders.Count} monsters, {SceneObject.FindComponents<Missile>().Count} shots, {Cubes} cubes and {Squares} floor squares", median);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Step();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
        Print("one more monster", Median(Frames, static () => EngineObject.DestroyNow(Place("units/monsters/Jackal", default))));
    }

    private static SceneObject Place(string template, Vector3 place) => SceneObject.Instantiate(Resources.Load<SceneObject>(template)!, place, Quaternion.Identity);

    private static EntityWorld Burst()
    {
        EntityWorld burst = new("Burst");
        Entity cube = burst.Convert(Resources.Load<SceneObject>("bursts/ExplosionCube")!);
        burst.Set(cube, new Look(Mesh.Sheet, Resources.Load<Material>("materials/ExplosionCubeMat")!, Layers.Default));
        for (int i = 0; i < Cubes; i++)
        {
            (float sin, float cos) = MathF.SinCos(i);
            burst.Set(burst.Copy(cube), new Motion(new Vector3(sin * i / 500f, 8f, cos * i / 500f)));
        }
        return burst;
    }

    /// <summary>A name and a bar over each monster.</summary>
    private static void AddHeads(IEnumerable<Raider> monsters)
    {
        SceneObject hud = new("hud", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler)) { Layer = Layers.UI };
        new SceneObject("eye").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        foreach (Raider monster in monsters)
        {
            SceneObject head = new("head", typeof(RectTransform), typeof(Head), typeof(Text)) { Layer = Layers.UI };
            head.Transform.SetParent(hud.Transform, keepWorld: false);
            head.GetComponent<Text>()!.Content = monster.Name;
            SceneObject bar = new("bar", typeof(RectTransform), typeof(Image)) { Layer = Layers.UI };
            bar.Transform.SetParent(head.Transform, keepWorld: false);
            (head.GetComponent<Head>()!.Over, head.GetComponent<Head>()!.Bar) = (monster.SceneObject.FindChild("HUD")!.Transform, bar.GetComponent<Image>());
        }
    }

    private sealed class Head : Component
    {
        public Transform? Over;
        public Image? Bar;

        protected override void LateUpdate()
        {
            Vector3 pixel = Camera.Main!.WorldToScreen(Over!.Position);
            if (CanvasSpace.ScreenToLocal(Transform.Parent!, new Vector2(pixel.X, pixel.Y), out Vector2 place))
            {
                ((RectTransform)Transform).AnchoredPosition = place;
            }
            Bar!.FillAmount = 0.5f + MathF.Sin(Time.Now) / 2f;
        }
    }
}
