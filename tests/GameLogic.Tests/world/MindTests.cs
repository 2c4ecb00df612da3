using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>The trees of the game's own content, in fights with both halves of the game.</summary>
public sealed class MindTests : IDisposable
{
    private readonly MindGame _game = new();

    public static TheoryData<string> Kinds => [.. Fight.Kinds];

    private Player Hero => _game.Hero;

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Monsters_find_the_hero_and_hurt_him(string kind)
    {
        _game.Add(kind, 11f);
        int health = Hero.unitProp.hpValue;
        for (int i = 0; i < 30 && Hero.unitProp.hpValue >= health; i++)
        {
            _game.Host.Run(0.5f);
        }
        Assert.True(Hero.unitProp.hpValue < health, "he was never hit");
        Assert.Empty(_game.TakeWarnings());
    }

    [Theory]
    [InlineData("Jackal_1")]
    [InlineData("Cobra_1")]
    [InlineData("King_1")]
    public void The_hero_beats_them_by_himself_and_their_figures_go_back(string kind)
    {
        _game.Fight.GiveAttack("SItemWeaponSword");
        UnitManager.Ins.SetOperator(manual: false);
        UnitManager.Ins.SetBehavior(true);
        Monster monster = _game.Add(kind, 15f);
        Fight.Server(monster).hpValue = 60;
        for (int i = 0; i < 30 && MindGame.Monsters.Count > 0; i++)
        {
            _game.Host.Run(0.5f);
        }
        Assert.Empty(MindGame.Monsters);
        Assert.True(monster.GetComponent<MonsterWarp>()!.inPool, "the figure is back");
        Assert.Empty(_game.TakeWarnings());
    }

    [Theory]
    [InlineData(1f, 1)]
    [InlineData(0.6f, 2)]
    [InlineData(0.2f, 3)]
    public void Whoever_keeps_skills_back_uses_more_of_them_as_his_health_falls(float health, int expected)
    {
        HashSet<long> used = [];
        Monster boss = _game.Add("Cobra_1", 2.5f, """<Repeat><Sequence><CheckDynamicSkill firstSkills="1" sharedVarStore="$Store"/><MonsterSkillAttack sharedVarStore="$Store"/></Sequence></Repeat>""");
        boss.unitProp.hpValue = (int)(boss.unitProp.maxHpValue * health);
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PLAY_SKILL, request =>
        {
            request.GetString();
            request.GetInt();
            used.Add(request.GetInt64());
        });
        for (int i = 0; i < 14; i++)
        {
            Fight.Server(Hero).hpValue = Hero.unitProp.maxHpValue;
            _game.Host.Run(1f);
        }
        Assert.Equal(expected, used.Count);
    }

    [Fact]
    public void A_boss_falls_before_it_goes_and_others_go_at_once()
    {
        Monster boss = _game.Add("Cobra_1", 15f), other = _game.Add("Beetle_1", 15f);
        boss.isDead = other.isDead = true;
        _game.Host.Run(0.1f);
        Assert.Equal(("", "death"), (other.unitId, boss.animationName));
        _game.Host.Run(0.7f);
        Assert.NotEqual("", boss.unitId);
        _game.Host.Run(0.3f);
        Assert.Equal("", boss.unitId);
    }

    [Fact]
    public void A_partner_follows_the_hero_again_and_again()
    {
        Partner fox = _game.Fight.AddPartner("Partner_Fox", new Vector3(1f, 0f, 0f));
        _game.Host.Run(1f);
        foreach (float x in (ReadOnlySpan<float>)[14f, -14f, 10f])
        {
            UnitManager.Ins.SetPosition(new Vector3(x, 0f, 3f));
            _game.Host.Run(6f);
            Assert.InRange(Vector3.Distance(fox.Transform.Position, Hero.Transform.Position), 0.5f, 3f);
        }
    }

    [Fact]
    public void A_partner_who_set_off_while_the_hero_was_stunned_comes_along_afterwards()
    {
        Partner fox = _game.Fight.AddPartner("Partner_Fox", new Vector3(1f, 0f, 0f));
        _game.Host.Run(1f);
        int speed = Hero.unitProp.speedValue;
        Hero.unitProp.speedValue = 0;
        UnitManager.Ins.SetPosition(new Vector3(14f, 0f, 3f));
        _game.Host.Run(0.5f);
        Hero.unitProp.speedValue = speed;
        _game.Host.Run(6f);
        Assert.InRange(Vector3.Distance(fox.Transform.Position, Hero.Transform.Position), 0.5f, 3f);
    }

    [Fact]
    public void The_hero_leaps_only_where_there_is_floor()
    {
        MindGame.LayFloor(new Vector3(4f, 0f, 10f), new Vector3(0f, 0f, 0f), new Vector3(6f, 0f, 0f));
        _game.Fight.GiveAttack("SItemWeaponSword");
        UnitManager.Ins.SetOperator(manual: false);
        UnitManager.Ins.SetBehavior(true);
        Monster monster = _game.Add("Jackal_1", 0f, "<LogFlow taskStatus=\"Running\"/>");
        monster.GetComponent<NavigationAgent>()!.Warp(new Vector3(5f, 0f, 0f));
        bool hasLeapt = false;
        for (int i = 0; i < 120; i++)
        {
            _game.Host.Step();
            hasLeapt |= Hero.state == UnitState.TELEPORT;
        }
        Assert.False(hasLeapt, "the monster is beyond a gap");
        monster.GetComponent<NavigationAgent>()!.Warp(new Vector3(0f, 0f, 4.9f));
        UnitManager.Ins.SetPosition(new Vector3(0f, 0f, -0.5f));
        for (int i = 0; i < 120; i++)
        {
            _game.Host.Step();
            hasLeapt |= Hero.state == UnitState.TELEPORT;
        }
        Assert.True(hasLeapt, "there is only floor in between");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void What_a_hit_does_ends_with_the_tree(int steps)
    {
        Monster monster = _game.Add("Brute_1", 18f);
        _game.Tell(NetEventId.SERVER_CLIENT_ATTACK_BACK, VarStore.CreateVarStore().AddString(monster.unitId).AddVector3(Vector3.Zero).AddFloat(2f).AddFloat(3f));
        _game.Tell(NetEventId.SERVER_CLIENT_ATTACK_COLOR, VarStore.CreateVarStore().AddString(monster.unitId));
        for (int i = 0; i < steps; i++)
        {
            _game.Host.Step();
        }
        Assert.Equal((true, steps > 0), (monster.beAttackFly, monster.color != Color.White));
        monster.behaviorTree!.Stop();
        Assert.Equal((false, Color.White, true), (monster.beAttackFly, monster.color, monster.isCanMove));
    }

    [Fact]
    public void The_hero_clears_a_level_by_himself()
    {
        _game.Fight.GiveAttack("SItemWeaponSword");
        SceneObject.FindComponents<NavigationSurface>()[0].SceneObject.Tag = "NavMesh";
        UnitManager.Ins.HidePlayer(0f, null);
        GeneratorSingle2D level = new SceneObject("map").AddComponent<GeneratorSingle2D>();
        int passed = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, store => passed = store.GetInt());
        level.InitMap(FightMapType.NormalScene, 1001);
        level.GameStart(() => UnitManager.Ins.ShowPlayer(0.5f, level.StartFight), operate: false, FightMapType.NormalScene, 1001, loopfight: false);
        for (int i = 0; i < 180 && passed == 0; i++)
        {
            _game.Host.Run(1f);
            Fight.Server(Hero).hpValue = Hero.unitProp.maxHpValue;
        }
        Assert.Equal((1001, 0), (passed, MindGame.Monsters.Count));
        Assert.Empty(_game.TakeWarnings());
    }

    [Fact]
    public void In_the_players_hands_the_hero_fights_only_when_he_stands()
    {
        _game.Fight.GiveAttack("SItemWeaponSword");
        UnitManager.Ins.SetOperator(manual: true);
        UnitManager.Ins.SetBehavior(true);
        Monster brute = _game.Add("Brute_1", 15f, "<Repeat><CheckCombo/></Repeat>");
        brute.Transform.Position = new Vector3(0f, 0f, 3f);
        Fight.Server(brute).hpValue = 100_000;
        int casts = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PLAY_SKILL, _ => casts++);
        _game.Host.Run(2f);
        Assert.NotEqual(0, casts);
        RoleClickController hands = Hero.GetComponent<RoleClickController>()!;
        hands.ClickMap(new Vector3(-12f, 0f, 3f));
        // A blow that was under way may still fall.
        _game.Host.Run(1f);
        casts = 0;
        hands.ClickMap(new Vector3(-1f, 0f, 3f));
        _game.Host.Run(0.3f);
        Assert.Equal((0, "run"), (casts, Hero.animationName));
        _game.Host.Run(3f);
        Assert.NotEqual(0, casts);
        Assert.Equal(new Vector3(-1f, 0f, 3f), Hero.Transform.Position, static (a, b) => Vector3.Distance(a, b) < 0.6f);

        // Where the monster stands he cannot go, but near enough, wherever the player touches it.
        for (float beside = 0f; beside < 1.3f; beside += 0.1f)
        {
            hands.ClickMap(brute.Transform.Position - new Vector3(beside, 0f, 0f));
            _game.Host.Run(1.5f);
            casts = 0;
            _game.Host.Run(2f);
            Assert.True(casts > 0, $"He does nothing {beside} beside the monster's middle.");
        }

        // He is held up there, but at no moment so much that he would not go elsewhere.
        for (float seconds = 0.3f; seconds < 1f; seconds += 0.05f)
        {
            hands.ClickMap(brute.Transform.Position);
            _game.Host.Run(seconds);
            hands.ClickMap(new Vector3(-4f, 0f, 3f));
            _game.Host.Run(2f);
            Assert.Equal(new Vector3(-4f, 0f, 3f), Hero.Transform.Position, static (a, b) => Vector3.Distance(a, b) < 0.6f);
        }
    }

    [Fact]
    public void A_flick_lets_the_hero_leap_where_the_camera_looks()
    {
        SceneObject.Instantiate(Importers.Template("eye", """<Camera tag="MainCamera" rotation="60,90,0" position="0"/>"""));
        TouchJoystick stick = new SceneObject("Joystick", typeof(RectTransform)).AddComponent<TouchJoystick>();
        Hero.LoadTree("BT_RoleTouchManual", null);
        _game.Host.Run(0.2f);
        Hero.behaviorTree!.Run();
        _game.Host.Step();
        stick.touchState.onTeleportEvent.Raise(Vector2.UnitY);
        _game.Host.Step();
        Assert.Equal(UnitState.TELEPORT, Hero.state);
        _game.Host.Run(1f);

        // The camera looks down, so half of the way is lost in the floor.
        Assert.Equal(new Vector3(2.5f, 0f, 0f), Hero.Transform.Position, static (a, b) => Vector3.Distance(a, b) < 0.25f);
        Assert.Equal(UnitState.IDLE, Hero.state);
    }
}
