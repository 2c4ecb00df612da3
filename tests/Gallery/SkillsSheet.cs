using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.BasicLib.Store;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// Each skill from the press to its end: who owns it casts it at three opponents, whose lost health stands over them. Those of the
/// hero come with each assist skill that fits, too.
/// </summary>
internal sealed class SkillsSheet : Sheet
{
    private const int Level = 30, Pictures = 8;

    /// <summary>The tree of the opponents: they only show what hits them.</summary>
    private const string Victim = """
        <Tree>
          <Parallel>
            <Repeat><CheckDamageEffect slot="Center" animationName="hit" isActiveDamageAnimation="true"/></Repeat>
            <Repeat><CheckDamageBack/></Repeat>
            <Repeat><CheckDamageColor attackColor="#F3E7CF34" attackColorTime="0.12"/></Repeat>
          </Parallel>
        </Tree>
        """;

    // Where the opponents stand, as seen from a caster who strikes and from one who shoots.
    private static readonly Vector3[] s_near = [new(0f, 0f, 1.7f), new(-1.6f, 0f, 1.9f), new(1.6f, 0f, 3.4f)];
    private static readonly Vector3[] s_far = [new(0f, 0f, 6f), new(-1.6f, 0f, 6.6f), new(2f, 0f, 7f)];

    private static readonly Material s_ink = new("veil");

    private readonly string _skill;

    /// <summary>How much more room a large caster needs.</summary>
    private float _size = 1f;

    private readonly List<SceneObject> _area = [];
    private readonly List<(DynamicUnit Unit, Text Label, int Health)> _opponents = [];

    public SkillsSheet() : this("")
    {
    }

    private SkillsSheet(string skill) => _skill = skill;

    public override IEnumerable<(string Name, Sheet Page)> Pages
    {
        get
        {
            using HeadlessHost host = new();
            return [.. Rows("Skill").Select(static row => ($"skills/{row[1].Replace("Skill_", "")}", (Sheet)new SkillsSheet(row[1])))];
        }
    }

    protected override int Columns => 4;

    protected override float Shape => 0.85f;

    protected override void Draw()
    {
        string[] item = Rows("SkillItem").Single(row => row[3] == _skill);
        Theatre.Build(55, figures: 0);
        Transform canvas = Canvas();
        Fight fight = new();
        LayFloor();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_SKILL_HURT, ShowArea);
        (DynamicUnit caster, UsedSkill skill) = Own(fight, item[1]);
        SkillInfo info = skill.skillInfo!;
        bool isShot = info.skillValue.SelectMany(static segment => segment.values).Any(static fragment => fragment.ItemName is 2 or 3 or 4 or 6);
        // Partners appear anywhere around the hero.
        _size = isShot ? 1f : info.skillValue[^1].values.Any(static fragment => fragment.ItemName == (int)FragmentType.Summoning) ? 2.5f : MathF.Max(1f, caster.radius * 1.5f);
        Quaternion view = Maths.Euler(48f, 0f, 0f);
        Camera.Main!.Transform.SetPlace((isShot ? new Vector3(0f, 0.8f, 3.4f) : new Vector3(0.8f, 0.8f, 0.6f) * _size) - Vector3.Transform(Vector3.UnitZ, view) * (isShot ? 21f : 14f * _size), view);
        Play(fight, caster, skill, canvas, isShot);
        if (item[2] == "1")
        {
            foreach (string[] assist in Rows("AssistSkill").Where(row => info.skillTag.Contains(row[2])))
            {
                Play(fight, caster, fight.Give(item[1], 0, "AItem_" + assist[1]), canvas, isShot);
            }
        }
    }

    private static IEnumerable<string[]> Rows(string table) =>
        Resources.Load<TextAsset>("Config/Xml/" + table)!.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(static line => line.Split(','));

    private void Play(Fight fight, DynamicUnit caster, UsedSkill skill, Transform canvas, bool isShot)
    {
        foreach ((DynamicUnit unit, Text label, _) in _opponents)
        {
            UnitManager.Ins.DestroyMonster(unit.GetComponent<MonsterWarp>()!);
            EngineObject.Destroy(label.SceneObject);
        }
        _opponents.Clear();
        _area.ForEach(EngineObject.Destroy);
        _area.Clear();
        foreach (Vector3 place in isShot ? s_far : s_near)
        {
            // From the side one sees best how a blow meets.
            Vector3 at = isShot ? place : Maths.RotateAboutUp(place * _size, 70f);
            DynamicUnit opponent = caster is not Monster ? Fight.AddMonster("Jackal_3", at, Level) : _opponents.Count == 0 ? fight.Hero : fight.AddPartner("Partner_Fox", at);
            opponent.Transform.SetPlace(at, MathUtils.LookRatation(Vector3.Zero, at));
            _opponents.Add((opponent, Paper.Write<Text>(canvas, 0f, 0f, 400f, 90f, "", 72f, "#FFF4E2"), opponent.unitProp.hpValue));
        }
        if (_opponents[0].Unit != fight.Hero)
        {
            // Somebody else may be the one to cast.
            fight.Hero.Transform.Position = new Vector3(0f, 0f, -60f);
        }
        caster.Transform.SetPlace(Vector3.Zero, Maths.Euler(0f, -30f, 0f));
        // By then their own trees have loaded, and wait.
        Run(0.7f);
        foreach ((DynamicUnit unit, _, _) in _opponents)
        {
            unit.behaviorTree!.Asset = TreeAsset.Read("trees/Victim", Victim);
            unit.behaviorTree.Run();
        }
        SkillInfo info = skill.skillInfo!;
        Fight.Cast(caster, skill, info.targetType == (int)SkillTargetType.Target ? _opponents[0].Unit : caster);
        float interval = (info.hitTime[^1] + info.castTime / 100f) / Pictures;
        for (int i = 0; i < Pictures; i++)
        {
            Run(interval - Time.FixedDelta);
            Tell();
            Shoot();
        }
    }

    /// <summary>Lets partners find places of their own.</summary>
    private static void LayFloor()
    {
        TileManager.Ins.PreLoad(new SceneObject("tiles").Transform, new Vector2Int(20, 20), new Vector2Int(6, 6));
        for (int i = 0; i < 9; i++)
        {
            Vector2Int cell = new(i % 3 - 1, i / 3 - 1);
            TileManager.Ins.Build(CellType.Room, new Vector3(cell.X * 6 - 3, 0f, cell.Y * 6 - 3), cell, i, new Vector2Int(6, 6));
        }
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();
    }

    /// <summary>Draws dots around the area in which a blow hits.</summary>
    private void ShowArea(VarStore report)
    {
        DynamicUnit caster = (DynamicUnit)UnitManager.Ins.GetUnitById(report.GetString())!;
        report.GetInt();
        report.GetString();
        if (report.GetInt() != (int)FragmentType.NormalHurt || API.Serializer.GetSerializer<RadiusTypeSerializer>()!.GetRangInfo(report.GetInt()) is not { } info || info.radiusType == (int)AttackType.POINT)
        {
            return;
        }
        HitRangeCylinder range = (HitRangeCylinder)RangeFactory.Ins.GetRange(info.radiusType, info, report.GetFloat());
        Transform centre = info.reference == 0 ? caster.Transform : UnitManager.Ins.GetUnitById(report.GetString(11))!.Transform;
        bool IsIn(float x, float z) => ShapeCollision.CheckCricleInSector(centre.Position, centre.Forward, new Vector3(x, 0f, z) + centre.Position, 0.001f, range);
        const float Step = 0.25f;
        for (float x = -range.iMaxRadius - Step; x <= range.iMaxRadius + Step; x += Step)
        {
            for (float z = -range.iMaxRadius - Step; z <= range.iMaxRadius + Step; z += Step)
            {
                if (IsIn(x, z) && !(IsIn(x + Step, z) && IsIn(x - Step, z) && IsIn(x, z + Step) && IsIn(x, z - Step)))
                {
                    MeshRenderer dot = new SceneObject("dot").AddComponent<MeshRenderer>();
                    (dot.Mesh, dot.Material, dot.Tint, dot.CastsShadow) = (Mesh.Sheet, s_ink, Color.Hex("#2040FF"), false);
                    dot.Transform.SetPlace(centre.Position + new Vector3(x, 0.05f, z), Maths.Euler(90f, 0f, 0f));
                    dot.Transform.LocalScale = new Vector3(0.12f);
                    _area.Add(dot.SceneObject);
                }
            }
        }
    }

    /// <summary>Who has the skill, with it.</summary>
    private static (DynamicUnit, UsedSkill) Own(Fight fight, string item)
    {
        // Those of the last regions would end the fight with one blow.
        if (Rows("Monster").LastOrDefault(row => int.Parse(row[5]) <= Level / 2 && row.Any(cell => cell.Split(';').Contains(item))) is { } monster)
        {
            return With(Fight.AddMonster(monster[1], Vector3.Zero, Level), item);
        }
        if (Rows("Partner").FirstOrDefault(row => row.Contains(item)) is { } partner)
        {
            return With(fight.AddPartner(partner[1], Vector3.Zero), item);
        }
        return (fight.Hero, item.StartsWith("SItem_", StringComparison.Ordinal) ? fight.Give(item, 0) : fight.GiveAttack(item));
    }

    private static (DynamicUnit, UsedSkill) With(DynamicUnit unit, string item) =>
        (unit, unit.skillGroup.skillInfos.First(skill => skill!.mainSkillItem.itemId == item)!);

    private static Transform Canvas()
    {
        new SceneObject("eye").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        return new SceneObject("canvas", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler)) { Layer = Layers.UI }.Transform;
    }

    /// <summary>Writes over each opponent what he has lost.</summary>
    private void Tell()
    {
        foreach ((DynamicUnit unit, Text label, int health) in _opponents)
        {
            int lost = health - unit.unitProp.hpValue;
            (label.Content, label.Alignment) = (lost == 0 ? "" : $"-{lost}", Align.Center);
            Vector3 pixel = Camera.Main!.WorldToScreen(unit.GetModelSlot(Slot.HUD)!.Position);
            if (CanvasSpace.ScreenToLocal(label.Transform.Parent!, new Vector2(pixel.X, pixel.Y), out Vector2 place))
            {
                label.RectTransform.AnchorMin = label.RectTransform.AnchorMax = new Vector2(0.5f);
                label.RectTransform.AnchoredPosition = place;
            }
        }
    }
}
