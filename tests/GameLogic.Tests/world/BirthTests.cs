/*
 * Checks when and where a room's monsters are asked for, and when its spawner is done. Open builds
 * a room and hands its data to a spawner's behaviour tree; listeners set up in the constructor
 * collect the requests, and Kill thins out the living to bring on the next wave. Counts are
 * compared after set stretches of simulated time.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>How the monsters of a room come. Its cells lie around the hero, and the rest of the world is empty.</summary>
public sealed class BirthTests : IDisposable
{
    private const int Gate = 2;

    private readonly MindGame _game = new();
    private readonly List<Vector3> _places = [];
    private readonly List<string> _bosses = [];
    private int _ends;
    private int _level;

    public BirthTests()
    {
        new SceneObject("map").AddComponent<GeneratorSingle2D>().InitMap(FightMapType.NormalScene, 1001);
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_CREATE_MONSTER, store =>
        {
            _places.Add(store.GetVector3());
            // Each GetInt reads the next number in the store, first the level and then the gate.
            // Open sets _level before the spawner can ask for anything.
            Assert.Equal(((int)FightMapType.NormalScene, _level, Gate), (store.GetEnum(), store.GetInt(), store.GetInt()));
        });
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_CREATE_BOSS, store => _bosses.Add(store.GetString(4)));
        API.GameEvent.Add(GameEventId.BIRTH_LIFE_TIME_END, _ => _ends++);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Opens a room as the level does.</summary>
    private BirthWarp Open(string waves, CellType type = CellType.Room, int level = 1001)
    {
        _level = level;
        RoomVo room = new(Gate, new PathVo(Gate, default, type), 1);
        for (int i = 0; i < 9; i++)
        {
            // The nine cells form a square from (-1, -1) to (1, 1); i = 5, for instance, gives (1,
            // 0).
            room.AddPath(new PathVo(Gate, new Vector2Int(i % 3 - 1, i / 3 - 1), type));
        }
        // The parameters are filled in before the next step, and their order matters, as values of
        // one type are read in turn.
        BirthWarp birth = BirthManager.Ins.Create(API.Asset.GetPath("BatchMonsterBirth"))!;
        ((SharedVarStore)birth.behaviorTree!.GetVariable("Params")!).Value =
            VarStore.CreateVarStore().AddEnum(FightMapType.NormalScene).AddInt(level).AddInt(Gate).AddObject(room).AddString(waves);
        return birth;
    }

    private void Kill(int left)
    {
        // The first living monsters are spared and the others die. The step after it lets the
        // spawner notice.
        foreach (Monster monster in MindGame.Monsters.Where(static monster => !monster.isDead).Skip(left))
        {
            monster.isDead = true;
        }
        _game.Host.Step();
    }

    [Fact]
    public void Waves_follow_each_other_when_few_are_left()
    {
        // The numbers act as how many may be left, how many waves come and how many monsters each
        // has. Three left of the first four are too many, two bring the next wave, and 3 * 4 = 12
        // come in all.
        BirthWarp birth = Open("2,3,4");
        _game.Host.Run(3f);
        Assert.Equal((4, 0), (_places.Count, _ends));
        Kill(left: 3);
        _game.Host.Run(1f);
        Assert.Equal(4, _places.Count);
        Kill(left: 2);
        _game.Host.Run(0.7f);
        Assert.Equal(8, _places.Count);

        // All fall at once, but the next wave takes its time.
        Kill(left: 0);
        _game.Host.Run(0.5f);
        Assert.Equal((8, 0, false), (_places.Count, _ends, birth.inPool));
        _game.Host.Run(1.5f);
        // The end is told once the last wave has come, without waiting for its death, and the
        // spawner is back in its pool.
        Assert.Equal((12, 1, true), (_places.Count, _ends, birth.inPool));
        Assert.Empty(_bosses);
        Assert.All(_places, static place => Assert.True(Navigation.Nearest(place, 0.01f, out _), $"{place} is in the air"));
    }

    [Fact]
    public void Nobody_comes_while_the_hero_lies_dead()
    {
        Open("");
        _game.Host.Run(0.2f);
        int before = _places.Count;
        // Monsters of a wave come one by one, so 0.2 s catch it half done. That leaves some still
        // to come when the hero dies.
        Assert.InRange(before, 1, 5);
        _game.Hero.isDead = true;
        _game.Host.Run(1f);
        Assert.Equal((before, 0), (_places.Count, _ends));
        _game.Hero.isDead = false;
        _game.Host.Run(1f);
        // Without wave numbers six come in all, and those held back arrive once he lives again.
        Assert.Equal((6, 1), (_places.Count, _ends));
    }

    [Theory]
    [InlineData(CellType.End, 1005, "Cobra_1")]
    [InlineData(CellType.End, 1001, "")]
    [InlineData(CellType.Room, 1005, "")]
    public void The_boss_waits_in_the_last_room(CellType type, int level, string boss)
    {
        Open("0,1,2", type, level);
        _game.Host.Run(0.5f);
        // The boss needs both the last room and level 1005. He is asked for by an event of his
        // own, so the places still number 2, while the monsters in the world number 3.
        Assert.Equal((boss, 2, 1), (string.Join(' ', _bosses), _places.Count, _ends));
        Assert.Equal(boss.Length > 0 ? 3 : 2, MindGame.Monsters.Count);
    }
}
