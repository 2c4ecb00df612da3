using System.Numerics;
using GameLogic.Server;

namespace Velmora.GameLogic.Tests;

/// <summary>Units that fight without a level around them, and what they tell. Hits always do the same here.</summary>
internal sealed class UnitGame : IDisposable
{
    public UnitGame(params BuffRow[] buffs) : this(realTime: false, buffs)
    {
    }

    public UnitGame(bool realTime, params BuffRow[] buffs)
    {
        Host = new HeadlessHost(realTime);
        // A new host empties what is static, the listeners of the log too.
        Log = new LibraryLog();
        ResourceDefine.InitAllPath();
        BuffRow.Give(buffs);
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        ServerPropertyFactory.Ins.Load();
        ServerBuffFactory.Ins.Init();
        ServerCalculationUtils.atkRng = 0f;
        Host.Step();
        Log.Take();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    /// <summary>What the units that are listened to have told since this was emptied: event, cells without the unit's id.</summary>
    public List<string> Told { get; } = [];

    public static ServerMonsterProp Monster(MonsterInfo? info = null)
    {
        ServerMonsterProp monster = ObjectPoolEx<ServerMonsterProp>.Get();
        monster.Init(info ?? new MonsterInfo { baseHP = 100, baseAtk = 10, baseHit = 100 }, Vector3.Zero);
        return monster;
    }

    public static ServerPlayerProp Hero(HeroInfo info, int level = 1)
    {
        ServerPlayerProp hero = ObjectPoolEx<ServerPlayerProp>.Get();
        hero.level = level;
        hero.Init(info);
        return hero;
    }

    /// <summary>Puts the buff on the unit and lets it count at once.</summary>
    public static ServerBaseBuff Give(ServerProp unit, string buffId)
    {
        ServerBaseBuff buff = ServerBuffFactory.Ins.Get(buffId, unit.uniqueId)!;
        unit.AddBuff(buff);
        unit.ForceUpdateBuffProp();
        return buff;
    }

    public void Listen(ServerProp unit)
    {
        foreach (int eventId in Enumerable.Range(ServerProp.PROP_ADD_NORMAL_BUFF, 18))
        {
            unit.AddEventListener(eventId, store => Told.Add($"{eventId}{string.Concat(Enumerable.Range(1, Math.Max(0, (store?.GetCount() ?? 0) - 1)).Select(cell => $" {Text(store!, cell)}"))}"));
        }
    }

    /// <summary>What was told since the last call.</summary>
    public string[] Take()
    {
        string[] taken = [.. Told];
        Told.Clear();
        return taken;
    }

    public void Dispose() => Host.Dispose();

    private static string Text(VarStore store, int cell) => store.GetVarType(cell) switch
    {
        VarType.VT_INT => $"{store.GetInt(cell)}",
        VarType.VT_STRING => store.GetString(cell),
        _ => ((ServerBaseBuff)store.GetObject(cell)).buffInfo!.BuffID,
    };
}
