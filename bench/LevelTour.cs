using System.Diagnostics;
using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.BasicLib.Pool;
using Velmora.BasicLib.Store;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>
/// A strong hero on his way through all levels of the game, with both its halves. In place of the game server it lets every
/// fourth monster leave something and confirms each pass.
/// </summary>
internal sealed class LevelTour
{
    private const int HeroLevel = 60;

    private readonly HeadlessHost _host;
    private readonly GameLevelConfigInfo[] _levels;
    private readonly Fight _fight;
    private long _items;
    private bool _isPassed;

    public LevelTour(HeadlessHost host)
    {
        _host = host;
        Scene.LoadAsync("Resources/Scenes/Map");
        host.Run(0.3f);
        _fight = new Fight(HeroLevel);
        // As many as the loading screen makes.
        Fill<TileBoxWarp>("Box", 300, 150);
        Fill<TileObjWarp>("Egypt_FloorTileSmall3", 80, 10);
        Fill<TileObjWarp>("Sand4", 100, 30);
        Fill<TileObjWarp>("start", 80, 16);
        Fill<TileObjWarp>("end", 100, 16);
        _fight.GiveAttack("SItemWeaponSword");
        UnitManager.Ins.UnPause();
        DropItemManager.Ins.Register();
        // It looks for the hero when it begins.
        GeneratorSingle2D.Ins.Enabled = false;
        GeneratorSingle2D.Ins.Enabled = true;
        GameLevelConfigSerializer table = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!;
        _levels = [.. Enum.GetValues<FightMapType>().SelectMany(kind => table.GetTypeLevelInfos((int)kind)?.Values.AsEnumerable() ?? [])];
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, _ => _isPassed = true);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_DEAD, _ => Leave());
    }

    /// <summary>The present level.</summary>
    public GameLevelConfigInfo Level { get; private set; } = new();

    /// <summary>Begins a level and returns how long its longest frame took, in milliseconds.</summary>
    /// <param name="number">After the last level of the table comes the first one.</param>
    public double Enter(int number)
    {
        Level = _levels[number % _levels.Length];
        _isPassed = false;
        UnitManager.Ins.SetPlayerActive(false);
        GeneratorSingle2D run = GeneratorSingle2D.Ins;
        run.DestroyMap();
        run.InitMap((FightMapType)Level.mapType, Level.levelID);
        bool isThere = false;
        run.GameStart(() => isThere = true, false, (FightMapType)Level.mapType, Level.levelID, false);
        double longest = 0;
        while (!isThere)
        {
            long start = Stopwatch.GetTimestamp();
            _host.Step();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        UnitManager.Ins.SetPlayerActive(true);
        run.StartFight();
        return longest;
    }

    /// <summary>Plays the level; false when it takes longer than this.</summary>
    public bool Clear(float seconds) => _host.RunUntil(() =>
    {
        if (Time.FrameCount % 60 == 0)
        {
            ServerProp hero = Fight.Server(_fight.Hero);
            hero.hpValue = hero.maxHpValue;
        }
        return _isPassed;
    }, seconds);

    private static void Fill<T>(string asset, int most, int first) where T : ObjectWarp =>
        API.Pool.TryPreLoad<T>(StringHash.Of(API.Asset.GetPath(asset)), API.Asset.GetPath(asset), most, first);

    private void Leave()
    {
        if (++_items % 4 != 0)
        {
            return;
        }
        Vector3 place = _fight.Hero.Transform.Position + _fight.Hero.Transform.Forward * 3f;
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, VarStore.CreateVarStore().AddVector3(place).AddBool(true).AddBool(true)
            .AddInt(1).AddInt64(_items).AddString("SItem_FrostFan").AddEnum(ItemType.MainSkill).AddVector3(place).AddVector3(place));
    }
}
