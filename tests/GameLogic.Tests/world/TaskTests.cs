using System.Numerics;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>Tasks one by one.</summary>
public sealed class TaskTests : IDisposable
{
    private readonly MindGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Steps_slow_down_toward_their_end_and_stay_on_the_floor()
    {
        Vector3 target = new(0.19f, 5f, 0f);
        Assert.True(BehaviorUtils.MovePosition(Vector3.Zero, ref target, 1f, out Vector3 next), "height does not count");
        Assert.Equal(Vector3.Zero, next);
        target = new Vector3(10f, 0f, 0f);
        Assert.False(BehaviorUtils.MovePosition(Vector3.Zero, ref target, 0.1f / Time.Delta, out next));
        Assert.Equal(1f, next.X, 0.01f);
        Assert.False(BehaviorUtils.MovePosition(Vector3.Zero, ref target, 1000f, out next));
        Assert.Equal(target, next);
        target = new Vector3(50f, 0f, 0f);
        BehaviorUtils.MovePosition(Vector3.Zero, ref target, 1f, out next);
        Assert.InRange(target.X, 18f, 20f);

        Vector3 outside = new(60f, 0f, 0f);
        Assert.Equal(outside, BehaviorUtils.GetValidPosition(outside, 5f, 0f));
        Assert.Equal(new Vector3(0f, 0f, 5f), BehaviorUtils.GetValidPosition(Vector3.Zero, 5f, 90f), static (a, b) => Vector3.Distance(a, b) < 0.01f);
        Assert.Equal(new Vector3(3f, 0f, 0f), BehaviorUtils.GetTeleportPos(new Vector3(3f, 1f, 0f), new Vector3(3f, 2f, 0f), 2f));
        Assert.Equal(2.2f, BehaviorUtils.GetTeleportPos(new Vector3(9f, 0f, 0f), Vector3.Zero, 2f).X, 0.001f);
    }

    [Fact]
    public void Who_hunts_gives_up_when_his_prey_is_gone()
    {
        Monster monster = _game.Add("Jackal_1", 15f);
        Partner fox = _game.Fight.AddPartner("Partner_Fox", new Vector3(5f, 0f, 0f));
        _game.Host.Run(0.6f);
        MindGame.Act(fox, "<Repeat><CheckCombo/></Repeat>");
        foreach (Action leave in (ReadOnlySpan<Action>)[() => fox.isDead = true, () => UnitManager.Ins.DestroyPartner(fox.GetComponent<PartnerWarp>()!)])
        {
            fox.isDead = false;
            BehaviorTree tree = MindGame.Act(monster, """<SeekUnit sharedTargetUnit="$Unit"/>""");
            ((SharedUnit)tree.GetVariable("Unit")!).Value = fox;
            _game.Host.Run(0.3f);
            Assert.True(tree.IsRunning && monster.GetComponent<NavigationAgent>()!.HasPath, "he hunts");
            leave();
            _game.Host.Step();
            Assert.False(tree.IsRunning, "he is gone");
        }
    }

    [Fact]
    public void The_hero_ends_his_leap_as_he_began_it_when_its_target_dies_on_the_way()
    {
        Monster monster = _game.Add("Jackal_1", 5f, "<Repeat><CheckDead/></Repeat>");
        MindGame.Act(_game.Hero, """<Sequence><CheckPlayerTeleport sharedTargetUnit="$Unit"/><PlayerTeleport sharedTargetUnit="$Unit" teleportValue="14"/></Sequence>""");
        _game.Host.Run(0.05f);
        Assert.Equal(UnitState.TELEPORT, _game.Hero.state);
        UnitManager.Ins.DestroyMonster(monster.GetComponent<MonsterWarp>()!);
        _game.Host.Run(0.5f);
        Assert.Equal((UnitState.IDLE, 0f), (_game.Hero.state, MathF.Round(_game.Hero.Transform.Euler.Y)));
        Assert.InRange(_game.Hero.Transform.Position.Z, 2.5f, 4f);
    }

    [Theory]
    [InlineData(0f, 0f, 0f, 2.6f, 6.4f)] // Room on all sides: straight back.
    [InlineData(0f, 16.5f, 0f, 19f, 3.8f)] // The floor ends behind him: past the hero.
    [InlineData(17.5f, 17.5f, 19.3f, 19.3f, 0f)] // In a corner he stays.
    public void Who_keeps_away_goes_where_there_is_room(float heroX, float heroZ, float x, float z, float leastDistance)
    {
        Monster monster = _game.Add("Jackal_1", 10f, "<Repeat><CheckCombo/></Repeat>");
        Vector3 place = new(x, 0f, z);
        monster.GetComponent<NavigationAgent>()!.Warp(place);
        UnitManager.Ins.SetPosition(new Vector3(heroX, 0f, heroZ));
        BehaviorTree tree = MindGame.Act(monster, """<KeepAway sharedTargetUnit="$Unit"/>""");
        ((SharedUnit)tree.GetVariable("Unit")!).Value = _game.Hero;
        _game.Host.Run(2f);
        Assert.False(tree.IsRunning);
        Assert.True(MathUtils.Distance2D(monster.Transform.Position, _game.Hero.Transform.Position) >= leastDistance, $"he is at {monster.Transform.Position}");
        Assert.Equal(leastDistance == 0f, MathUtils.Distance2D(monster.Transform.Position, place) < 0.1f);
    }

    [Fact]
    public void Nobody_drives_him_who_keeps_away_out_of_his_room()
    {
        Monster monster = _game.Add("Jackal_1", 10f, "<Repeat><CheckCombo/></Repeat>");
        monster.GetComponent<NavigationAgent>()!.Warp(new Vector3(-15f, 0f, 0f));
        BehaviorTree tree = MindGame.Act(monster, """<Repeat><KeepAway sharedTargetUnit="$Unit" range="8"/></Repeat>""");
        ((SharedUnit)tree.GetVariable("Unit")!).Value = _game.Hero;
        for (int i = 0; i < 10; i++)
        {
            UnitManager.Ins.SetPosition(monster.Transform.Position - new Vector3(2f, 0f, 0f));
            _game.Host.Run(1f);
        }
        Assert.InRange(MathUtils.Distance2D(monster.Transform.Position, new Vector3(-15f, 0f, 0f)), 3f, 8.2f);
    }

    [Fact]
    public void The_hero_goes_to_the_nearer_of_monster_and_item()
    {
        DropItemManager.Ins.Register();
        _game.Add("Jackal_1", 9f, "<Repeat><CheckCombo/></Repeat>").GetComponent<NavigationAgent>()!.Warp(new Vector3(0f, 0f, 9f));
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, VarStore.CreateVarStore().AddVector3(Vector3.Zero).AddBool(true).AddBool(true).AddInt(1)
            .AddInt64(1).AddString("SItem_FireBall").AddInt(2).AddVector3(Vector3.Zero).AddVector3(new Vector3(7f, 0f, 0f)));
        _game.Host.Step();
        foreach ((float x, bool isItem) in ((float, bool)[])[(0f, true), (-6f, false)])
        {
            UnitManager.Ins.SetPosition(new Vector3(x, 0f, 0f));
            BehaviorTree tree = MindGame.Act(_game.Hero, """<Sequence><CheckSeekEnemy targetPosition="$Place" sharedIsDropItem="$Flag"/><Repeat><CheckCombo/></Repeat></Sequence>""");
            _game.Host.Step();
            Assert.Equal(isItem, ((SharedBool)tree.GetVariable("Flag")!).Value);
            Assert.Equal(isItem ? new Vector3(7f, 0f, 0f) : new Vector3(0f, 0f, 9f), ((SharedVector3)tree.GetVariable("Place")!).Value, static (a, b) => Vector3.Distance(a, b) < 0.1f);
        }
    }

    [Fact]
    public void A_choice_is_cast_once()
    {
        Monster monster = _game.Add("Jackal_1", 18f);
        // Skills rest at first.
        _game.Host.Run(1f);
        monster.Transform.Position = new Vector3(0f, 0f, 2f);
        BehaviorTree tree = MindGame.Act(monster, """<Sequence><CheckDynamicSkill sharedVarStore="$Store"/><MonsterSkillAttack sharedVarStore="$Store"/><MonsterSkillAttack sharedVarStore="$Store"/></Sequence>""");
        int casts = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PLAY_SKILL, _ => casts++);
        _game.Host.Run(0.8f);
        Assert.Equal((1, 0), (casts, _game.TakeWarnings().Length));
        _game.Host.Run(2f);
        Assert.Equal((1, true), (casts, tree.IsRunning));
        Assert.Equal(["Warning: MonsterSkillAttack::OnStart varStore is null."], _game.TakeWarnings());
    }

    [Fact]
    public void Events_wait_for_the_next_run_and_the_last_one_counts()
    {
        BehaviorTree tree = MindGame.Act(_game.Hero, """<Repeat><Sequence><CheckRecivedEvent eventName="Call" storedValue="$Store"/><Trace varStore="$Store"/></Sequence></Repeat>""");
        _game.Host.Step();
        tree.SendEvent("Call", VarStore.CreateVarStore().AddString("first"));
        tree.SendEvent("Call", VarStore.CreateVarStore().AddString("second"));
        _game.Host.Run(0.2f);
        Assert.Contains("second", Assert.Single(_game.Log.Take()));
        tree.SendEvent("Call", VarStore.CreateVarStore().AddString("third"));
        tree.Stop();
        tree.Run();
        _game.Host.Run(0.2f);
        Assert.Empty(_game.Log.Take());
    }

    [Fact]
    public void The_camera_turns_the_short_way_and_a_move_that_is_cut_short_is_finished()
    {
        SceneObject eye = SceneObject.Instantiate(Importers.Template("eye", """<Camera tag="MainCamera" fieldOfView="45"><BehaviorTree asset="trees/world/Camera"/><CameraController angle="45,170,0" distance="0,0,-10"/></Camera>"""));
        (CameraController controller, BehaviorTree mind, Camera camera) = (eye.GetComponent<CameraController>()!, eye.GetComponent<BehaviorTree>()!, eye.GetComponent<Camera>()!);
        _game.Host.Step();
        _game.Hero.Transform.Rotation = Maths.Euler(0f, -170f, 0f);
        Transform rest = new SceneObject("rest").Transform;
        controller.SetTarget(rest);
        MindGame.Act(_game.Hero, """<Sequence><SkillAEvent duration="0.4"/><CameraFieldOfViewEvent duration="0.4" fromFieldOfView="45" toFieldOfView="30"/></Sequence>""");
        float least = 200f, most = -200f;
        for (int i = 0; i < 15; i++)
        {
            _game.Host.Step();
            (least, most) = (MathF.Min(least, controller.angle.Y), MathF.Max(most, controller.angle.Y));
        }
        Assert.True(camera.FieldOfView < 45f && MathF.Abs(MathF.IEEERemainder(least - 180f, 360f)) <= 10.1f && most - least < 20.1f, $"{least} {most} {camera.FieldOfView}");
        mind.Stop();
        Assert.Equal((-170f, 45f), (MathF.Round(MathF.IEEERemainder(controller.angle.Y, 360f)), camera.FieldOfView));

        mind.Run();
        _game.Host.Step();
        Vector3 still = eye.Transform.Position;
        MindGame.Act(_game.Hero, """<Repeat><CheckAttackCrit duration="0.3"/></Repeat>""");
        _game.Host.Step();
        foreach ((string attacker, AtkType type, bool shakes) in ((string, AtkType, bool)[])[("other", AtkType.Crit, false), (_game.Hero.unitId, AtkType.None, false), (_game.Hero.unitId, AtkType.CritDead, true)])
        {
            _game.Tell(NetEventId.SERVER_CLIENT_ATTACK, VarStore.CreateVarStore().AddString(attacker).AddString("x").AddEnum(type).AddBool(true).AddString(""));
            _game.Host.Run(0.1f);
            Assert.Equal(shakes, eye.Transform.Position != still);
        }
        _game.Host.Run(0.5f);
        Assert.Equal(still, eye.Transform.Position);

        // Most of these come while it shakes.
        int held = PanelGame.Held.Stores;
        for (int i = 0; i < 10; i++)
        {
            _game.Tell(NetEventId.SERVER_CLIENT_ATTACK, VarStore.CreateVarStore().AddString(_game.Hero.unitId).AddString("x").AddEnum(AtkType.Crit).AddBool(true).AddString(""));
            _game.Host.Run(0.1f);
        }
        _game.Host.Run(0.5f);
        Assert.Equal(held, PanelGame.Held.Stores);
    }

    [Fact]
    public void The_camera_shows_the_hero_with_a_boss_who_stands_behind_him()
    {
        CameraController eye = PutBossView();
        Monster boss = _game.Add("Cobra_1", 12f, "<Repeat><CheckDead/></Repeat>");
        AssertView(-17f, 0f, "he is far away");
        boss.Transform.Position = new Vector3(0f, 0f, -9f);
        AssertView(-24f, 160.9f, "he is near, before the hero");
        Assert.Equal(new Vector3(0f, 0f, -4.5f), eye.target!.Position);
        boss.Transform.Position = new Vector3(0f, 0f, -12f);
        AssertView(-24f, 165.7f, "he steps over the border");
        boss.Transform.Position = new Vector3(0f, 0f, -11f);
        Vector3 rest = eye.Transform.Position;
        AssertView(-24f, 165.7f, "he takes a step");
        Assert.Equal(rest, eye.Transform.Position);
        UnitManager.Ins.DestroyMonster(boss.GetComponent<MonsterWarp>()!);
        Assert.Same(boss, _game.Add("Cobra_1", 17f, "<Repeat><CheckDead/></Repeat>"));
        AssertView(-17f, 0f, "he is gone, and the next one is far away");
        Assert.Same(_game.Hero.Transform, eye.target);

        void AssertView(float distance, float turn, string when)
        {
            _game.Host.Run(3.6f);
            Assert.True(MathF.Abs(eye.distance.Z - distance) < 0.01f && MathF.Abs(MathF.Abs(eye.angle.Y) - turn) < 0.1f, $"{when}, {eye.distance} {eye.angle}");
        }
    }

    [Fact]
    public void When_a_boss_has_fallen_the_camera_stays_until_he_has_burst_and_then_turns_back_the_short_way()
    {
        CameraController eye = PutBossView();
        Monster boss = _game.Add("Cobra_1", 6f, "<Repeat><CheckDead/></Repeat>");
        _game.Host.Run(2f);
        // Once and a half around the hero.
        for (int angle = 0; angle <= 540; angle += 2)
        {
            boss.Transform.Position = Vector3.Transform(new Vector3(0f, 0f, 6f), Maths.Euler(new Vector3(0f, angle, 0f)));
            _game.Host.Step();
        }
        _game.Host.Run(3f);
        boss.isDead = true;
        // The hero goes where the boss was, and on.
        Assert.Equal(0f, Turned(1.9f), 0.01f);
        Assert.InRange(Turned(1.5f), 90f, 180f);
        Assert.Equal(0f, eye.angle.Y, 0.01f);

        float Turned(float seconds)
        {
            float sum = 0f;
            for (double end = Time.Real + seconds; Time.Real < end;)
            {
                float before = eye.angle.Y;
                _game.Hero.Transform.Position -= new Vector3(0f, 0f, 0.07f);
                _game.Host.Step();
                sum += MathF.Abs(MathF.IEEERemainder(eye.angle.Y - before, 360f));
            }
            return sum;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_turned_the_camera_himself_keeps_its_angle_when_a_boss_comes_and_falls(bool isWithBoss)
    {
        CameraController eye = PutBossView();
        Monster boss = _game.Add("Cobra_1", isWithBoss ? -9f : 12f, "<Repeat><CheckDead/></Repeat>");
        _game.Host.Run(0.5f);
        Hands.KeyDown(Key.E);
        _game.Host.Run(0.2f);
        Hands.KeyUp(Key.E);
        _game.Host.Step();
        Vector3 angle = eye.angle;
        boss.Transform.Position = new Vector3(0f, 0f, -9f);
        _game.Host.Run(2f);
        Assert.Equal((angle, -24f), (eye.angle, eye.distance.Z));
        boss.isDead = true;
        _game.Host.Run(3.6f);
        Assert.Equal((angle, -17f), (eye.angle, eye.distance.Z));
    }

    [Fact]
    public void A_hero_who_is_put_elsewhere_during_a_fight_with_a_boss_is_seen_there_as_usual_at_once()
    {
        CameraController eye = PutBossView();
        _game.Add("Cobra_1", -9f, "<Repeat><CheckDead/></Repeat>");
        _game.Host.Run(2f);
        UnitManager.Ins.SetPosition(new Vector3(0f, 0f, 18f));
        _game.Host.Step();
        Assert.Equal((_game.Hero.Transform, new Vector3(47f, 0f, 0f), -17f), (eye.target, eye.angle, eye.distance.Z));
    }

    /// <summary>Neighbours share one light, and each of them flashes in the colour of what hit him.</summary>
    [Theory]
    [InlineData("Skill_SwordCombo", "#F3E7CF34")]
    [InlineData("Skill_ThunderCall", "#FFE06634")]
    [InlineData("Skill_FrostFan", "#7FD6F234")]
    public void A_blow_at_a_crowd_is_seen_without_hiding_it(string skill, string colour)
    {
        Monster[] crowd = [.. Enumerable.Range(0, 12).Select(static _ => Fight.AddMonster("Beetle_1", new Vector3(0f, 0f, 15f), 3))];
        _game.Host.Run(0.6f);
        foreach (Monster monster in crowd)
        {
            monster.GetComponent<NavigationAgent>()!.Enabled = false;
            monster.Transform.Position = new Vector3(Array.IndexOf(crowd, monster) < 6 ? -8f : 8f, 0f, 10f);
            MindGame.Act(monster, """<Parallel><Repeat><CheckDamageEffect slot="Center"/></Repeat><Repeat><CheckDamageColor attackColor="#F3E7CF34" attackColorTime="0.2"/></Repeat></Parallel>""");
        }
        _game.Host.Step();
        int before = Lights();
        foreach (Monster monster in crowd)
        {
            _game.Tell(NetEventId.SERVER_CLIENT_ATTACK, VarStore.CreateVarStore().AddString(_game.Hero.unitId).AddString(monster.unitId).AddEnum(AtkType.None).AddBool(true).AddString(skill));
            _game.Tell(NetEventId.SERVER_CLIENT_ATTACK_COLOR, VarStore.CreateVarStore().AddString(monster.unitId));
        }
        _game.Host.Run(0.1f);
        Assert.Equal(2, Lights() - before);
        Assert.All(crowd, monster => Assert.Equal(Color.Hex(colour), monster.color));

        static int Lights() => SceneObject.FindComponents<EffectWarp>().Count(static effect => !effect.inPool);
    }

    [Fact]
    public void Nobody_is_seen_in_the_colour_of_a_hit_while_all_wait()
    {
        Monster monster = _game.Add("Beetle_1", 5f, """<Repeat><CheckDamageColor attackColor="#F3E7CF34" attackColorTime="0.2"/></Repeat>""");
        _game.Host.Step();
        _game.Tell(NetEventId.SERVER_CLIENT_ATTACK_COLOR, VarStore.CreateVarStore().AddString(monster.unitId));
        _game.Host.Run(0.1f);
        Assert.NotEqual(Color.White, monster.color);
        UnitManager.Ins.Pause();
        Assert.Equal(Color.White, monster.color);
    }

    [Fact]
    public void The_hero_stands_on_his_mark_while_he_lives()
    {
        Transform mark = new SceneObject("mark").AddComponent<HeroMark>().Transform;
        _game.Hero.Transform.Position = new Vector3(3f, 0f, 4f);
        _game.Host.Step();
        Assert.Equal((_game.Hero.Transform.Position, Vector3.One), (mark.Position, mark.LocalScale));
        _game.Hero.isDead = true;
        _game.Host.Step();
        Assert.Equal(Vector3.Zero, mark.LocalScale);
    }

    /// <summary>A camera that follows the hero and looks at bosses from 10 units on.</summary>
    private CameraController PutBossView()
    {
        CameraController eye = SceneObject.Instantiate(Importers.Template("eye", """
            <Camera tag="MainCamera"><BehaviorTree asset="trees/world/Camera"/><BossView distance="0,0,-24" reach="10"/><CameraController angle="47,0,0" distance="0,0,-17"/></Camera>
            """)).GetComponent<CameraController>()!;
        eye.SetTarget(_game.Hero.Transform);
        return eye;
    }
}
