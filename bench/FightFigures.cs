using System.Numerics;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>What a frame of a full fight costs the engine: everything that a fight is made of, without the game's own rules.</summary>
internal sealed class FightFigures : Figures
{
    private const int Frames = 600, Squares = 300, Monsters = 60, Shots = 20, Cubes = 3000;
    private const float Square = 6f, ShotSpeed = 20f;

    private static readonly string[] s_monsters = ["Jackal", "Beetle", "Brute", "Imp", "Scorpion", "SunDisc"];
    private static readonly int s_monsterLayer = Layers.Number("Monster");

    public override void Measure()
    {
        using HeadlessHost host = new();
        Vector3 middle = new(10 * Square, 0f, 7 * Square);
        Light light = new SceneObject("light").AddComponent<Light>();
        light.Transform.LocalEuler = new Vector3(50f, 35f, 0f);
        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.SetPlace(middle + new Vector3(0f, 22f, -20f), Maths.Euler(48f, 0f, 0f));
        for (int i = 0; i < Squares; i++)
        {
            SceneObject square = Place("tiles/Room", new Vector3(i % 20, 0f, i / 20) * Square);
            square.Layer = Layers.Tile;
            square.AddComponent<BoxCollider>().Size = new Vector3(Square, 0f, Square);
        }
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();

        SceneObject hero = Place("units/Role", middle);
        Canvas hud = new SceneObject("hud", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler)) { Layer = Layers.UI }.GetComponent<Canvas>()!;
        new SceneObject("eye").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        TreeAsset mind = TreeAsset.Read("monster", """
            <Tree>
              <Repeat><Selector>
                <Sequence abort="true"><IsBeside distance="2"/><Strike/></Sequence>
                <Chase/>
              </Selector></Repeat>
            </Tree>
            """);
        List<Transform> monsters = [];
        for (int i = 0; i < Monsters; i++)
        {
            (float sin, float cos) = MathF.SinCos(i);
            SceneObject monster = Place("units/monsters/" + s_monsters[i % s_monsters.Length], middle + new Vector3(sin, 0f, cos) * (5f + i / 4f));
            BehaviorTree tree = monster.GetComponent<BehaviorTree>()!;
            tree.Asset = mind;
            tree.Run();
            AddHead(hud, monster);
            monsters.Add(monster.Transform);
        }
        Monster.Hero = hero.Transform;
        for (int i = 0; i < Shots; i++)
        {
            Shot shot = Place("effects/skills/FireBall", middle + Vector3.UnitY).AddComponent<Shot>();
            (shot.Home, shot.Targets) = (middle + Vector3.UnitY, monsters);
        }
        using EntityWorld burst = new("Burst");
        Entity cube = burst.Convert(Resources.Load<SceneObject>("bursts/ExplosionCube")!);
        burst.Set(cube, new Look(Mesh.Sheet, Resources.Load<Material>("materials/ExplosionCubeMat")!, Layers.Default));
        for (int i = 0; i < Cubes; i++)
        {
            (float sin, float cos) = MathF.SinCos(i);
            Entity one = burst.Copy(cube);
            burst.All<Placement>()[one].Position = middle;
            burst.Set(one, new Motion(new Vector3(sin * i / 500f, 8f, cos * i / 500f)));
        }

        Print("frame of a full fight", Median(Frames, () => host.Step()));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            host.Step();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
        Print("one more monster", Median(Frames, () => EngineObject.DestroyNow(Place("units/monsters/Jackal", middle))));
        Print("one more effect", Median(Frames, () => EngineObject.DestroyNow(Place("effects/skills/FireBall", middle))));
    }

    private static SceneObject Place(string template, Vector3 place) => SceneObject.Instantiate(Resources.Load<SceneObject>(template)!, place, Quaternion.Identity);

    /// <summary>A name and a bar that follow the monster over the picture.</summary>
    private static void AddHead(Canvas hud, SceneObject monster)
    {
        SceneObject head = new("head", typeof(RectTransform), typeof(Head)) { Layer = Layers.UI };
        head.Transform.SetParent(hud.Transform, keepWorld: false);
        Head follower = head.GetComponent<Head>()!;
        follower.Over = monster.FindChild("HUD")!.Transform;
        foreach (Type kind in (Type[])[typeof(Image), typeof(Image), typeof(Text)])
        {
            SceneObject part = new("part", typeof(RectTransform), kind) { Layer = Layers.UI };
            part.Transform.SetParent(head.Transform, keepWorld: false);
            part.RectTransform.SizeDelta = new Vector2(120f, kind == typeof(Text) ? 40f : 10f);
        }
        head.GetComponentInChildren<Text>()!.Content = monster.Name;
        follower.Bar = head.GetComponentInChildren<Image>();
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

    /// <summary>Flies at one monster after the other and looks in each physics step whom it meets.</summary>
    private sealed class Shot : Component
    {
        public Vector3 Home;
        public List<Transform> Targets = [];
        private int _next;
        private Vector3 _before;
        private Tween _flight;

        protected override void Update()
        {
            if (!_flight.IsActive)
            {
                Transform.Position = _before = Home;
                Vector3 target = Targets[_next++ * 7 % Targets.Count].Position + Vector3.UnitY;
                _flight = Transform.MoveTo(target, Vector3.Distance(Home, target) / ShotSpeed);
            }
        }

        protected override void FixedUpdate()
        {
            Vector3 at = Transform.Position;
            if (at != _before && Physics.Line(_before, at, 1 << s_monsterLayer, out _))
            {
                _flight.Kill(complete: true);
            }
            _before = at;
        }
    }

    /// <summary>What the monsters' tasks know of the fight.</summary>
    private static class Monster
    {
        public static Transform Hero = null!;
    }

    private sealed class IsBeside : ConditionTask
    {
        public SharedFloat Distance = 1f;

        protected override TreeStatus OnUpdate() => Vector3.Distance(Transform.Position, Monster.Hero.Position) < Distance.Value ? TreeStatus.Success : TreeStatus.Failure;
    }

    private sealed class Strike : ActionTask
    {
        private AnimationPlayer? _player;

        protected override void OnStart()
        {
            _player = Transform.GetComponent<AnimationPlayer>()!;
            _player.CrossFade("attack", 0.05f);
        }

        protected override TreeStatus OnUpdate() => _player!.Current?.Name == "attack" ? TreeStatus.Running : TreeStatus.Success;
    }

    private sealed class Chase : ActionTask
    {
        private NavigationAgent? _agent;

        protected override void OnStart()
        {
            _agent = Transform.GetComponent<NavigationAgent>()!;
            Transform.GetComponent<AnimationPlayer>()!.CrossFade("run", 0.05f);
        }

        protected override TreeStatus OnUpdate()
        {
            _agent!.Destination = Monster.Hero.Position;
            return TreeStatus.Running;
        }
    }
}
