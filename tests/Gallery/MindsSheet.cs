using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Each kind of monster, each boss and the fox from their appearance to their end, as the player sees them while the hero fights by himself.</summary>
internal sealed class MindsSheet : Sheet
{
    private const string Fox = "Partner_Fox";

    /// <summary>Pictures of the end, which comes quickly.</summary>
    private const int Last = 5;

    /// <summary>Who appears, the level of the hero, how many at once, and the seconds between two pictures. All other kinds have <see cref="Usual"/>.</summary>
    private static readonly (string Kind, int Level, int Count, float Interval)[] s_exceptions =
    [
        ("Jackal_1", 3, 3, 0.3f),
        ("Beetle_1", 3, 3, 0.3f),
        ("Brute_1", 3, 2, 0.4f),
        ("Imp_1", 3, 3, 0.3f),
        ("Scorpion_1", 3, 3, 0.3f),
        ("SunDisc_1", 3, 3, 0.35f),
        ("Archer_1", 3, 2, 0.4f),
        ("Locust_1", 3, 3, 0.25f),
        ("Cat_1", 3, 2, 0.3f),
        ("Golem_1", 3, 2, 0.4f),
        ("Lantern_1", 3, 2, 0.4f),
        ("Cobra_1", 8, 1, 0.45f),
        ("King_1", 30, 1, 0.5f),
        ("Broodmother_1", 14, 1, 0.5f),
        ("Lioness_1", 18, 1, 0.5f),
        ("Colossus_1", 24, 1, 0.5f),
        ("Roc_1", 28, 1, 0.5f),
        ("Sphinx_1", 30, 1, 0.5f),
        ("Pharaoh_1", 30, 1, 0.5f),
        (Fox, 3, 1, 0.35f),
    ];

    private readonly (string Kind, int Level, int Count, float Interval) _scene;

    public MindsSheet()
    {
    }

    private MindsSheet((string Kind, int Level, int Count, float Interval) scene) => _scene = scene;

    public override IEnumerable<(string Name, Sheet Page)> Pages => s_exceptions.UnionBy(Fight.Kinds.Select(Usual), static scene => scene.Kind)
        .Select(static scene => ($"minds/{scene.Kind.Split('_')[^(scene.Kind == Fox ? 1 : 2)]}", (Sheet)new MindsSheet(scene)));

    protected override int Columns => 8;

    protected override int Height => 720;

    private static (string Kind, int Level, int Count, float Interval) Usual(string kind) => (kind, 3, 2, 0.35f);

    protected override void Draw()
    {
        Chance.Seed(1);
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Theatre.LayWalk();
        SceneObject.FindComponents<NavigationSurface>()[0].Build();
        Fight fight = new(_scene.Level);
        fight.GiveAttack("SItemWeaponSword");
        LoadBursts();
        UnitManager units = UnitManager.Ins;
        units.UnPause();
        units.SetOperator(manual: false);
        Run(0.2f);
        units.SetPosition(new Vector3(0f, 0f, 17f));
        units.SetDestination(new Vector3(0f, 0f, 24f));
        units.ShowPlayer(0f, null);
        units.SetBehavior(true);
        bool isFox = _scene.Kind == Fox;
        if (isFox)
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_PARTNER, VarStore.CreateVarStore()
                .AddString(fight.Hero.unitId).AddVector3(new Vector3(1f, 0f, 17f)).AddString(Fox).AddInt(0).AddInt(0).AddInt(0).AddFloat(0.25f));
        }
        for (int i = 0; i < _scene.Count; i++)
        {
            Vector3 place = new(i * 4f - 4f, 0f, 26f + i % 2);
            Unit.GetEffect("Birth")!.Transform.Position = place;
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_BOSS, VarStore.CreateVarStore()
                .AddVector3(place).AddEnum(FightMapType.NormalScene).AddInt(1).AddInt(0).AddString(isFox ? "Brute_1" : _scene.Kind));
        }
        Run(0.15f);
        Shoot();
        int left = 31 - Last;
        while (left-- > 0 && SceneObject.FindComponents<DynamicUnit>().Any(static unit => unit is not Player && unit is { unitId.Length: > 0, isDead: false }))
        {
            Run(_scene.Interval);
            Shoot();
        }
        for (int i = 0; i < Last; i++)
        {
            Run(0.2f);
            Shoot();
        }
    }
}
