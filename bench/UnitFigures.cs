using System.Numerics;
using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;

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
        ServerPropertyFactory.Ins.Load();
        ServerManager.Ins.Load();
        ServerUnitManager units = ServerUnitManager.Ins;
        ServerPlayerProp hero = units.CreatePlayer(new G2C_GetUserInfo { UniqueId = 1, Level = 30 });
        units.Listener();
        // As the client does; what nobody wants is not even sent.
        foreach (NetEventId answer in new[] { NetEventId.SERVER_CLIENT_PROP_CHANGE, NetEventId.SERVER_CLIENT_ATTACK, NetEventId.SERVER_CLIENT_PROP_REDUCE_HP, NetEventId.SERVER_CLIENT_START_CD_SKILL, NetEventId.SERVER_CLIENT_STOP_CD_SKILL, NetEventId.SERVER_CLIENT_PLAY_SKILL })
        {
            API.NetEvent.Add(answer, static _ => { });
        }
        List<ServerProp> monsters = [];
        for (int i = 0; i < Monsters; i++)
        {
            monsters.Add(units.CreateMonster("King_3", 0, 1001, Vector3.Zero)!);
            ServerSkillManager.Ins.CreateSkillLogic(monsters[i], 1).AddSkill(ServerItemManager.Ins.CreateHiddenSkillItem("SItemSmash")!, 0, 0f, out _);
            for (int j = 0; j < Buffs; j++)
            {
                monsters[i].AddBuff(Buff(j));
            }
        }
        units.UpdateClientInfo(Places([hero, .. monsters]));
        host.Run(5f);

        // Long enough for every unit to look at its buffs in each frame; in the real game it is one frame in six.
        PrintFrame($"frame of {Monsters} monsters with {Buffs} buffs each", () => host.Step(0.1f));
        PrintFrame("the same, all sum anew and tell the client", () =>
        {
            monsters.ForEach(static monster => monster.dynamicProp.ResetProp());
            host.Step(0.1f);
        });
        int casts = 0;
        PrintFrame("frame in which one of them casts, so that 50 casts are under way", () =>
        {
            Cast(monsters[casts % Monsters], ++casts);
            host.Step(0.1f);
        });

        ServerUsedSkill skill = new();
        skill.Init(ServerItemManager.Ins.CreateHiddenSkillItem("SItemSmash")!);
        HitRangeCylinder range = new() { attackType = AttackType.CIRCLE, iMaxRadius = 10f, iAngle = 360 };
        List<ServerProp> hit = [];
        Print($"one hit on all {Monsters}, with what the client hears of it", Median(Frames, () =>
        {
            hit.Clear();
            units.GetHitUnitsOnlyBeAttack(hero, range, hit);
            foreach (ServerProp monster in hit)
            {
                ServerCalResult.Release(ServerManager.Ins.CalculationSkillDamage(hero, monster, skill, 1, beDamage: true, isBeakBack: false, 0f, 0f, hero.position, isChangeColor: false));
                monster.hpValue = monster.maxHpValue;
            }
            API.NetEvent.Update();
        }));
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

    private static void Cast(ServerProp monster, int castId)
    {
        VarStore request = VarStore.CreateVarStore()
            .AddString(monster.uniqueId)
            .AddInt(castId)
            .AddInt64(ServerSkillManager.Ins.GetSkillLogic(monster.uniqueId)!.skillGroup.GetNormalAttack()!.mainSkillUid)
            .AddString("")
            .AddBool(false);
        ServerSkillManager.Ins.Play(request);
        request.Destroy();
    }

    /// <summary>All around one place, and ready to be hit.</summary>
    private static VarStore Places(List<ServerProp> units)
    {
        VarStore report = VarStore.CreateVarStore().AddInt(units.Count);
        for (int i = 0; i < units.Count; i++)
        {
            report.AddString(units[i].uniqueId).AddVector3(new Vector3(i % 8, 0f, i / 8)).AddVector3(Vector3.UnitZ).AddVector3(Vector3.UnitX).AddBool(true).AddFloat(0.5f);
        }
        return report;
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
