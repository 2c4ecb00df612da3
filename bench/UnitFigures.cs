using System.Numerics;
using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>What the server inside the game costs in a full room: units with their buffs, skills and timers, and what the client hears of them.</summary>
internal sealed class UnitFigures : Figures
{
    private const int Monsters = 60, Buffs = 10, Frames = 600;

    public override void Measure()
    {
        using HeadlessHost host = new();
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        ServerManager.Ins.Load();
        ServerUnitManager units = ServerUnitManager.Ins;
        ServerPlayerProp hero = units.CreatePlayer(new G2C_GetUserInfo { UniqueId = 1, Level = 30 });
        units.Listener();
        // As the client does; what nobody wants is not even sent.
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PROP_CHANGE, static _ => { });
        List<ServerProp> monsters = [];
        for (int i = 0; i < Monsters; i++)
        {
            monsters.Add(units.CreateMonster("King_3", 0, 1001, Vector3.Zero)!);
            for (int j = 0; j < Buffs; j++)
            {
                monsters[i].AddBuff(Buff(j));
            }
        }
        host.Run(5f);

        // Long enough for every unit to look at its buffs in each frame; in the real game it is one frame in six.
        PrintFrame($"frame of {Monsters} monsters with {Buffs} buffs each", () => host.Step(0.1f));
        PrintFrame("the same, all sum anew and tell the client", () =>
        {
            monsters.ForEach(static monster => monster.dynamicProp.ResetProp());
            host.Step(0.1f);
        });
    }

    private static void PrintFrame(string name, Action frame)
    {
        Print(name, Median(Frames, frame));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            frame();
        }
        Print("bytes allocated by such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
    }

    private static ServerNormalBuff Buff(int group)
    {
        AttrPackageInfo package = new();
        package.bonuses[Bonus.AtkAdd] = package.bonuses[Bonus.DefPct] = 1;
        ServerNormalBuff buff = (ServerNormalBuff)ServerBuffFactory.Ins.Get(typeof(ServerNormalBuff), "");
        buff.Init(new ServerStaticBuffIndo(new BuffInfo { buffID = $"Bench_{group}", buffTypeID = 1000 + group, lifeTime = 100_000f }), new ServerStaticAttrPackInfo(package));
        return buff;
    }
}
