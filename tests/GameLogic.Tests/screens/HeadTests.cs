using System.Numerics;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

/// <summary>What stands over heads, in a fight with the game's own templates.</summary>
public sealed class HeadTests : IDisposable
{
    private readonly PanelGame _game = new();
    private readonly Fight _fight;
    private readonly Camera _camera;

    public HeadTests()
    {
        // The scene's camera, in the place of the fixture's.
        EngineObject.DestroyNow(_game.World.SceneObject);
        _fight = new Fight();
        _camera = PanelGame.Put("""<Camera tag="MainCamera" fieldOfView="45"><CameraController angle="47,0,0" distance="0,1.46,-17.14"/></Camera>""").GetComponent<Camera>()!;
        CameraController.Ins.SetTarget(_fight.Hero.Transform);
        _game.Host.Step();
        HUDManager.Ins.Reset();
        _game.Log.Take();
    }

    private static Transform Canvas => HUDManager.Ins.canvas.Transform;

    /// <summary>All that is written over heads, from back to front; critical hits with a mark.</summary>
    private static string[] Texts => [.. Shown().Select(static head =>
        head.GetComponentInChildren<Text>()!.Content + (head.GetComponentInChildren<CRawImage>() is { } mark && mark != null ? "!" : ""))];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_unit_shows_its_texts_one_after_the_other()
    {
        Monster first = Fight.AddMonster("Jackal_1", new Vector3(2f, 0f, 2f)), second = Fight.AddMonster("Jackal_1", new Vector3(-2f, 0f, 2f));
        Hit(first, 1);
        Hit(first, 2);
        Hit(first, 3);
        Hit(second, 7);
        Assert.Equal(["1", "7"], Texts);
        List<int> counts = [];
        for (int i = 0; i < 9; i++)
        {
            _game.Host.Step();
            counts.Add(Texts.Length);
        }
        Assert.Equal(["1", "2", "3", "7"], Texts.Order());
        Assert.Equal(3, counts.LastIndexOf(3) - counts.LastIndexOf(2));
        // Nobody waits any more, so the next one comes at once.
        Hit(first, 4);
        Assert.Contains("4", Texts);
        _game.Host.Run(2f);
        Assert.Equal((0, 0), (Canvas.ChildCount, ObjectPoolEx<MonsterBeSkillAttack>.CountActive));
    }

    public static TheoryData<string, string, string> Blows => new()
    {
        { "hero", "lose 35 None", "35" },
        { "hero", "lose 35 Crit", "35!" },
        { "hero", "gain -35", "35" },
        { "hero", "gain 20", "+20" },
        { "partner", "lose 0 Miss", "AtkType_Evade" },
        { "partner", "gain -5", "5" },
        { "monster", "lose 0 None", "" },
        { "monster", "lose 900 CritDead", "900!" },
        { "monster", "gain 0", "" },
    };

    [Theory]
    [MemberData(nameof(Blows))]
    public void Everybody_shows_what_he_loses_and_gains(string who, string what, string shown)
    {
        DynamicUnit unit = who switch
        {
            "monster" => Fight.AddMonster("Jackal_1", Vector3.UnitX),
            "partner" => _fight.AddPartner("Partner_Fox", Vector3.UnitX),
            _ => _fight.Hero,
        };
        string[] words = what.Split(' ');
        int before = unit.unitProp.hpValue;
        if (words[0] == "lose")
        {
            unit.OnPropReduceHpHandler((int)Enum.Parse<AtkType>(words[2]), true, int.Parse(words[1]), 11);
        }
        else
        {
            unit.OnPropRestoreHpHandler(int.Parse(words[1]), 11);
        }
        Assert.Equal(shown == "" ? [] : [shown], Texts);
        Assert.Equal(shown == "" ? before : 11, unit.unitProp.hpValue);
    }

    [Fact]
    public void A_mark_is_for_critical_hits_only_also_on_a_text_that_had_one()
    {
        _fight.Hero.OnPropReduceHpHandler((int)AtkType.Crit, true, 5, 90);
        _game.Host.Run(2f);
        _fight.Hero.OnPropReduceHpHandler((int)AtkType.None, true, 6, 80);
        Assert.Equal(["6"], Texts);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_number_of_the_killing_blow_stays_where_it_fell(bool isSomebodyElseAtOnce)
    {
        Monster monster = Fight.AddMonster("Jackal_1", new Vector3(2f, 0f, 3f));
        Vector3 place = monster.GetModelSlot(Slot.HUD)!.Position;
        Hit(monster, 1);
        Hit(monster, 2);
        UnitManager.Ins.DestroyMonster(monster.GetComponent<MonsterWarp>()!);
        if (isSomebodyElseAtOnce)
        {
            Assert.Same(monster, Fight.AddMonster("Jackal_1", new Vector3(-3f, 0f, -2f)));
        }
        for (int i = 0; i < 12; i++)
        {
            _game.Host.Step();
            Assert.All(Shown(), head => Near(place, head));
        }
        Assert.Equal(2, Shown().Count);
    }

    [Fact]
    public void Nothing_trembles_while_the_hero_runs_and_the_camera_turns()
    {
        _fight.Hero.SceneObject.AddComponent<Runner>();
        Vector3 name = new(2f, 2f, 4f), loot = new(-2f, 0f, 3f), bubble = new(0f, 2f, 5f);
        NameHead nameHead = new();
        nameHead.Load("Chief", name);
        EquipNameHead lootHead = new();
        lootHead.Load("Sickle", loot);
        HUDManager.Ins.Add(nameHead);
        HUDManager.Ins.Add(lootHead);
        API.CommonUI.ShowDialogueTip(TriggerId.NPC_Talk_Tiger, CommonUIHelper.DialogueType.Talk, bubble);
        // Scenes come and go; each time the heads have to follow the new camera.
        HUDManager.Ins.Reset();
        for (int i = 0; i < 30; i++)
        {
            _game.Host.Step();
            List<Transform> heads = Shown();
            Assert.Equal(3, heads.Count);
            Near(name, heads[0]);
            Near(loot, heads[1]);
            Near(bubble, heads[2]);
        }
    }

    [Fact]
    public void Nothing_stays_when_a_scene_is_left()
    {
        for (int round = 0; round < 3; round++)
        {
            Monster monster = Fight.AddMonster("Jackal_1", new Vector3(2f, 0f, 2f));
            UnitNameManager.Ins.AddNpcName("a", Vector3.One, "Chief");
            UnitNameManager.Ins.Start();
            API.CommonUI.ShowDialogueTip(TriggerId.NPC_Talk_Wizard, CommonUIHelper.DialogueType.Buy, default);
            HUDManager.Ins.PlayGoldEffect(Vector3.Zero);
            _game.Host.Run(1.2f);
            HUDManager.Ins.PlayGoldEffect(Vector3.Zero);
            _game.Host.Step();
            Hit(monster, 1);
            Hit(monster, 2);
            Assert.True(SceneObject.FindComponents<EffectWarp>().Count(static effect => effect.Transform.Parent == Canvas) > 0);

            UnitNameManager.Ins.Clear();
            HUDManager.Ins.Clear();
            API.CommonUI.HideDialogueTip();
            API.Pool.ResetPool();
            _game.Host.Run(2f);
            Assert.Equal(0, Canvas.ChildCount);
            Assert.Equal((0, 0), (ObjectPoolEx<BuyHead>.CountActive, ObjectPoolEx<NameHead>.CountInactive));
        }
        Assert.DoesNotContain(_game.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal) || line.Contains("pool"));
    }

    [Fact]
    public void Coins_fly_to_the_purse()
    {
        HUDManager.Ins.PlayGoldEffect(Vector3.Zero);
        HashSet<Transform> coins = [];
        float highest = 0f;
        for (int i = 0; i < 200; i++)
        {
            _game.Host.Step();
            foreach (EffectWarp coin in SceneObject.FindComponents<EffectWarp>().Where(static effect => effect.Transform.Parent == Canvas && effect.Name.StartsWith("GoldEffect", StringComparison.Ordinal)))
            {
                coins.Add(coin.Transform);
                highest = MathF.Max(highest, coin.Transform.LocalPosition.Y);
            }
        }
        Assert.InRange(coins.Count, 3, 7);
        Assert.InRange(highest, 850f, 923f);
        Assert.Equal(0, Canvas.ChildCount);
    }

    [Fact]
    public void A_star_whose_time_ends_in_the_frame_in_which_all_is_cleared_goes_once()
    {
        HUDManager.Ins.Create(Unit.GetEffect("StarEnd")!.SceneObject);
        _game.Host.Run(0.95f);
        HUDManager.Ins.Clear();
        _game.Host.Step(0.2f);
        Assert.Equal(0, Canvas.ChildCount);
        Assert.DoesNotContain(_game.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("太阳之舌", "太阳之舌")]
    [InlineData("高贵的镶钉手套", "高贵的|镶钉手套")]
    [InlineData("Robe of a Thousand Nights", "Robe of a|Thousand Nights")]
    [InlineData("Incomprehensibilities", "Incomprehensibilities")]
    public void Long_names_of_loot_break_near_their_middle(string name, string lines)
    {
        EquipNameHead label = ObjectPoolEx<EquipNameHead>.Get();
        label.Load(name, Vector3.Zero);
        Assert.Equal(lines, Canvas.SceneObject.GetComponentInChildren<Text>()!.Content.Replace('\n', '|'));
    }

    [Fact]
    public void Names_are_seen_near_the_hero()
    {
        UnitNameManager.Ins.AddNpcName("near", new Vector3(0f, 2f, 10f), "Chief");
        UnitNameManager.Ins.AddNpcName("near", new Vector3(0f, 2f, 1f), "Impostor");
        UnitNameManager.Ins.AddNpcName("far", new Vector3(0f, 2f, 21f), "Wizard");
        UnitNameManager.Ins.Start();
        _game.Host.Run(0.15f);
        Assert.Equal(["Chief"], Texts);
        Assert.Equal(0f, Alpha());
        _game.Host.Run(0.15f);
        Assert.InRange(Alpha(), 0.98f, 1.02f);
        // At 18 of 20 units it has nearly gone.
        _fight.Hero.Transform.Position = new Vector3(-15f, 0f, 0f);
        _game.Host.Run(0.15f);
        Assert.InRange(Alpha(), 0.1f, 0.8f);
        _fight.Hero.Transform.Position = new Vector3(0f, 0f, 30.5f);
        _game.Host.Run(0.3f);
        Assert.Equal(["Wizard"], Texts);
        // Behind the bars at the upper edge nobody could read it.
        _fight.Hero.Transform.Position = new Vector3(0f, 0f, 3f);
        _game.Host.Run(0.1f);
        Assert.DoesNotContain("Wizard", Texts);
        _fight.Hero.Transform.Position = new Vector3(0f, 0f, 30.5f);
        _game.Host.Run(0.3f);
        // Who goes leaves his name behind.
        UnitNameManager.Ins.Remove("far");
        _game.Host.Run(0.3f);
        Assert.Equal(["Wizard"], Texts);

        static float Alpha() => Shown()[0].GetComponentInChildren<Text>()!.Color.A;
    }

    [Fact]
    public void Bubbles_can_be_tapped_and_there_is_one_of_each_kind()
    {
        SceneObject chief = PanelGame.Put("<Chief position='2,0,3'><NPC/></Chief>"), tiger = PanelGame.Put("<Tiger position='-2,0,3'><NPC/></Tiger>");
        _game.Host.Step();
        Vector3 head = tiger.GetComponent<NPC>()!.GetModelSlot(Slot.Head)!.Position;
        TriggerManager.Ins.Trigger((int)TriggerId.NPC_Talk_Village_Chief, 1, chief);
        TriggerManager.Ins.Trigger((int)TriggerId.NPC_Talk_Tiger, 1, tiger);
        _game.Host.Step();
        Transform bubble = Assert.Single(Shown());
        Near(head, bubble);
        CButton button = bubble.GetComponentInChildren<CButton>()!;
        Assert.True(button.Transform is RectTransform { Size: { X: >= 96f, Y: >= 96f } });
        int taps = 0;
        button.Clicked.Add(() => taps++);
        Hands.Tap(button.SceneObject);
        _game.Host.Step();
        _game.Host.Step();
        Assert.Equal(1, taps);
        TriggerManager.Ins.Trigger((int)TriggerId.NPC_Talk_Tiger, 0, tiger);
        Assert.Empty(Shown());
    }

    [Fact]
    public void Texts_over_heads_let_touches_through()
    {
        Hit(_fight.Hero, 5);
        NameHead name = new();
        name.Load("Chief", Vector3.Zero);
        HUDManager.Ins.Add(name);
        _game.Host.Step();
        Assert.All(Shown(), static head => Assert.DoesNotContain(head.SceneObject.GetComponentsInChildren<Graphic>(), static graphic => graphic.IsRaycastTarget));
    }

    private static void Hit(DynamicUnit unit, int loss) => unit.OnPropReduceHpHandler((int)AtkType.None, true, loss, 500);

    private static List<Transform> Shown() =>
        [.. Enumerable.Range(0, Canvas.ChildCount).Select(static i => Canvas.GetChild(i)).Where(static head => head.LocalScale != Vector3.Zero)];

    /// <summary>Sees that a head stands where the camera sees a place of the world.</summary>
    private void Near(Vector3 place, Transform head)
    {
        Vector3 pixel = _camera.WorldToScreen(place);
        Assert.True(CanvasSpace.ScreenToLocal(Canvas, new Vector2(pixel.X, pixel.Y), out Vector2 expected));
        float distance = Vector2.Distance(expected, ((RectTransform)head).AnchoredPosition);
        Assert.True(distance < 0.01f, $"'{head.Name}' is {distance} units beside its place.");
    }

    private sealed class Runner : Component
    {
        protected override void Update()
        {
            Transform.Position += new Vector3(0.1f, 0f, 0.07f);
            CameraController.Ins.StartSetAngle();
            CameraController.Ins.SetAngle(CameraController.Ins.angle + Vector3.UnitY);
        }
    }
}
