/*
 * Follows units from their creation on the server and in the world to their return to the pools.
 * The constructor gives melee monsters a tree that only counts, so TickCounter.Ticks shows whether
 * a monster acts. Create makes a monster on both sides and steps once, and tests then let it be
 * born, pause, move or die. Messages travel through API.NetEvent and need a step or an Update
 * before their effect can be seen. Pools, registry and tick counts are shared, so tests compare
 * with a count taken beforehand or clear an entry first.
 */
using System.Numerics;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>How units come into the world, act there and go back to their pools.</summary>
public sealed class UnitLifeTests : IDisposable
{
    private static readonly Vector3 s_place = new(3f, 0f, 4f);

    private readonly HeadlessHost _host = new();
    private readonly LibraryLog _log = new();
    private readonly Fight _fight;

    public UnitLifeTests()
    {
        // The tree must be in place before the fight is built and monsters ask for it.
        Resources.Give("trees/monsters/Tree_Melee", TreeAsset.Read("Tree_Melee", "<Tree><TickCounter/></Tree>"));
        _fight = new Fight();
        // Trees tick only while the registry is not paused. The step and the emptied log keep the
        // messages of the start out of the tests.
        UnitManager.Ins.UnPause();
        _host.Step();
        _log.Take();
    }

    /// <summary>
    /// Figures given back stay in the scene and are still found, so only inPool tells them from
    /// living ones.
    /// </summary>
    private static List<MonsterWarp> Views => [.. SceneObject.FindComponents<MonsterWarp>().Where(static view => !view.inPool)];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_monster_appears_then_acts_and_its_figure_serves_the_next_one()
    {
        // The pool is shared, so the test compares with this count and not with zero.
        int records = ObjectPoolEx<MonsterProp>.CountActive;
        MonsterWarp first = Create("Beetle_1");
        Monster monster = first.monster;
        Assert.Same(monster, UnitManager.Ins.GetUnitById(monster.unitId));
        Assert.Equal((first.monster.unitId, GameLayerDefine.LAYER_MONSTER), (first.Name, first.SceneObject.Layer));
        Assert.Equal(("birth", 0), (monster.animationName, Ticks(monster)));
        _host.Run(0.4f);
        // While the birth lasts the tree stays still: no tick after 0.4 seconds, but some after
        // 0.6.
        Assert.Equal(0, Ticks(monster));
        _host.Run(0.2f);
        Assert.NotEqual(0, Ticks(monster));
        Assert.All(first.SceneObject.GetComponentsInChildren<Renderer>(), static renderer => Assert.False(renderer.Material!.HasKeyword("_ALPHABLEND_ON"), "the fade is over"));

        // Leaves as many traces as possible, a buff, a hanging effect, flight and death, so that
        // the checks on the second monster can show that none of them is passed on.
        monster.AddBuffEffect(1, "Burn");
        monster.PlayHudEffect("HitFire", monster.GetModelSlot(Slot.Center));
        monster.BeAttackFly(true);
        monster.isDead = true;
        // The id is kept because destroying the monster empties it.
        string id = monster.unitId;
        UnitManager.Ins.DestroyMonster(first);
        Assert.Equal((null, "", true), (UnitManager.Ins.GetUnitById(id), monster.unitId, first.inPool));
        Assert.Equal(records, ObjectPoolEx<MonsterProp>.CountActive);
        // Giving back the same figure twice must do nothing. Otherwise the record would be
        // released twice.
        UnitManager.Ins.DestroyMonster(first);
        Assert.Equal(records, ObjectPoolEx<MonsterProp>.CountActive);

        MonsterWarp second = Create("Beetle_1");
        Assert.Same(first, second);
        Assert.Empty(second.SceneObject.GetComponentsInChildren<EffectWarp>());
        Assert.Equal((false, true, UnitState.IDLE, true), (monster.isDead, monster.isCanMove, monster.state, monster.isCanBeAttack));
        // The second monster is still in use, so the pool has to supply another figure.
        Assert.NotSame(second, Create("Beetle_1"));
        Assert.DoesNotContain(_log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_partner_can_look_like_a_monster()
    {
        Create("Beetle_1");
        Assert.StartsWith("Partner", _fight.AddPartner("Partner_Scarab", s_place).unitProp.configId);
        // The partner shares the look of the beetles. His layer must not rub off on the figures
        // made after him.
        Assert.Equal(GameLayerDefine.LAYER_MONSTER, Create("Beetle_1").SceneObject.Layer);
    }

    [Fact]
    public void Who_is_killed_before_he_appears_never_does()
    {
        Monster monster = Fight.AddMonster("Beetle_1", s_place);
        Partner partner = _fight.AddPartner("Partner_Fox", s_place);
        int deaths = 0;
        foreach (DynamicUnit unit in (ReadOnlySpan<DynamicUnit>)[monster, partner])
        {
            unit.AddEventListener(UnitProp.UNIT_DEAD, _ => deaths++);
            // The message of death goes out before the figures have appeared. Each unit must still
            // tell of its death exactly once, and both figures must end in the pool.
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DEAD, VarStore.CreateVarStore().AddString(unit.unitId));
        }
        Fight.Exchange();
        _host.Run(0.1f);
        Assert.Equal((2, true, true), (deaths, monster.GetComponent<MonsterWarp>()!.inPool, partner.GetComponent<PartnerWarp>()!.inPool));
    }

    [Fact]
    public void Nobody_comes_to_a_hero_who_dies_in_the_same_frame()
    {
        // The blow far exceeds his health. Both requests follow without a step between, so the
        // server has to refuse them because the hero is already dead.
        Fight.Server(_fight.Hero).ReduceHp(AtkType.None, 1_000_000, "");
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_BOSS, VarStore.CreateVarStore()
            .AddVector3(s_place).AddEnum(FightMapType.NormalScene).AddInt(1).AddInt(0).AddString("Beetle_1"));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_PARTNER, VarStore.CreateVarStore()
            .AddString(_fight.Hero.unitId).AddVector3(s_place).AddString("Partner_Fox").AddInt(0).AddInt(0).AddInt(0).AddFloat(1f));
        _host.Run(0.1f);
        Assert.True(_fight.Hero.isDead);
        Assert.DoesNotContain(SceneObject.FindComponents<CreatureWarp>(), static view => !view.inPool);
    }

    [Fact]
    public void Nobody_acts_while_the_fight_is_paused()
    {
        Monster early = Create("Beetle_1").monster;
        _host.Run(1f);
        // Create steps only one frame, so this monster is still being born when the pause begins,
        // while the early one already acts.
        Monster starting = Create("Beetle_1").monster;
        UnitManager.Ins.Pause();
        int before = Ticks(early);
        Monster late = Create("Beetle_1").monster;
        MonsterWarp gone = Create("Beetle_1");
        _host.Run(1f);
        // Destroyed during the pause, so UnPause must not wake its tree along with the others.
        UnitManager.Ins.DestroyMonster(gone);
        Assert.Equal((before, 0, 0), (Ticks(early), Ticks(starting), Ticks(late)));
        UnitManager.Ins.UnPause();
        _host.Run(0.1f);
        // A tenth of a second is shorter than a birth. Births therefore go on during the pause,
        // and only the trees wait.
        Assert.True(Ticks(early) > before && Ticks(starting) > 0 && Ticks(late) > 0, "all go on");
        Assert.False(gone.behaviorTree.IsRunning);
    }

    [Fact]
    public void Of_a_fight_only_the_hero_stays_and_at_the_end_not_even_he()
    {
        Create("Beetle_1");
        Create("Beetle_1");
        UnitManager.Ins.Start();
        UnitManager.Ins.Clear(false);
        Assert.Empty(Views);
        Assert.Same(_fight.Hero, UnitManager.Ins.GetUnitById(_fight.Hero.unitId));

        // He is dead, so the registry has forgotten him.
        UnitManager.Ins.Remove(_fight.Hero);
        int records = ObjectPoolEx<PlayerProp>.CountActive;
        UnitManager.Ins.Clear(true);
        UnitManager.Ins.Clear(true);
        Assert.Equal(records - 1, ObjectPoolEx<PlayerProp>.CountActive);
        Assert.False(_fight.Hero.SceneObject.ActiveInHierarchy);
        Assert.DoesNotContain(_log.Take(), static line => !line.StartsWith("Info", StringComparison.Ordinal));
    }

    [Fact]
    public void The_server_is_told_of_those_who_have_moved()
    {
        Monster monster = Create("Beetle_1").monster;
        List<string> told = [];
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_UPDATE_UNIT_INFO, store => told.Add(string.Join(' ', Enumerable.Range(0, store.GetInt()).Select(_ => Read(store)))));
        // Nobody has been reported yet, so both are named although neither has moved.
        Report($"{_fight.Hero.unitId} {monster.unitId}", static () => { });
        // Height does not count, and 0.19 is too little. The next 0.02 brings the way since the
        // last report to 0.21, which is enough, so small steps add up. Turning behaves alike: 0.9
        // degrees are silent, 1.1 are told.
        Report("", () => monster.Transform.Position += new Vector3(0.19f, 5f, 0f));
        Report(monster.unitId, () => monster.Transform.Position += new Vector3(0.02f, 0f, 0f));
        Report("", () => monster.Transform.Rotate(new Vector3(0f, 0.9f, 0f)));
        Report(monster.unitId, () => monster.Transform.Rotate(new Vector3(0f, 0.2f, 0f)));
        Report(monster.unitId, () => monster.BeAttackFly(true));
        monster.isDead = true;
        // The dead are not reported however far they move. This step is still untold when
        // ForceUpdatePos sends it below.
        Report("", () => monster.Transform.Position += Vector3.UnitX);
        monster.isDead = false;
        UnitManager.Ins.ForceUpdatePos(monster);
        API.NetEvent.Update();
        Assert.Equal([monster.unitId], told);
        Assert.Equal(monster.Transform.Position, Fight.Server(monster).position);

        // Update delivers what UpdatePoses has sent. The list is cleared first, so an empty text
        // means that no message came.
        void Report(string expected, Action change)
        {
            told.Clear();
            change();
            UnitManager.Ins.UpdatePoses();
            API.NetEvent.Update();
            Assert.Equal(expected, string.Join(' ', told));
        }

        static string Read(VarStore store)
        {
            string id = store.GetString();
            // Five more values follow the id in each record. This number must change together with
            // what the report writes.
            store.position += 5;
            return id;
        }
    }

    [Fact]
    public void A_unit_writes_down_what_happens_before_it_tells()
    {
        Monster monster = Create("Beetle_1").monster;
        List<string> told = [];
        foreach (int id in (ReadOnlySpan<int>)[UnitProp.PROP_ADD_HP, UnitProp.PROP_REDUCE_HP, UnitProp.PROP_REFRESH, UnitProp.UNIT_DEAD])
        {
            // The listener notes the health at the moment it is called, so a unit that told first
            // and wrote afterwards would show the old number.
            monster.AddEventListener(id, store => told.Add($"{id} {(id == UnitProp.UNIT_DEAD ? "" : store)} with {monster.unitProp.hpValue}"));
        }
        monster.OnPropReduceHpHandler((int)AtkType.Crit, true, 20, 33);
        monster.OnPropReduceHpHandler((int)AtkType.None, true, 0, 1);
        monster.OnPropReduceHpHandler((int)AtkType.Miss, true, 0, 32);
        monster.OnPropRestoreHpHandler(0, 1);
        monster.OnPropRestoreHpHandler(-5, 31);
        // Five calls leave three lines. A loss of 0 is told only for a miss, and a restore of 0
        // not at all. The last word of a line is the health and the first the event's id.
        Assert.Equal([33, 32, 31], told.Select(static line => int.Parse(line.Split(' ')[^1])));
        Assert.Equal([2006, 2006, 2005], told.Select(static line => int.Parse(line.Split(' ')[0])));

        monster.AddBuffEffect(1, "Burn");
        monster.Dead();
        Assert.Equal((UnitState.DEAD, false), (monster.state, monster.behaviorTree!.Enabled));
        Assert.StartsWith("2115", told[^1]);
    }

    private static int Ticks(Unit unit) => TickCounter.Ticks.GetValueOrDefault(unit.SceneObject);

    /// <summary>
    /// The server's record comes first, and the figure is built from its stores. A pooled figure
    /// may still have ticks from its last life, so they are removed before the step.
    /// </summary>
    private MonsterWarp Create(string enemyId)
    {
        ServerMonsterProp monster = ObjectPoolEx<ServerMonsterProp>.Get();
        monster.Init(API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId(enemyId)!, s_place);
        ServerUnitManager.Ins.Add(monster);
        MonsterWarp warp = UnitManager.Ins.CreateMonster(monster.ToStore(), monster.dynamicProp.ToStore(), VarStore.CreateVarStore(), s_place, 1)!;
        TickCounter.Ticks.Remove(warp.SceneObject);
        _host.Step();
        return warp;
    }
}

/// <summary>Counts for each object how often its tree was ticked.</summary>
public sealed class TickCounter : ActionTask
{
    public static Dictionary<SceneObject, int> Ticks { get; } = [];

    /// <summary>
    /// Running keeps the task from finishing, so the tree comes back to it on the next tick and the
    /// count goes on.
    /// </summary>
    protected override TreeStatus OnUpdate()
    {
        Ticks[SceneObject] = Ticks.GetValueOrDefault(SceneObject) + 1;
        return TreeStatus.Running;
    }
}
