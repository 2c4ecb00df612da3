/*
 * Sends records through a store: the server half writes one with ToStore, the client's class reads
 * it, and the two are compared. Since a store holds values in order and without names, numbers
 * that differ from each other reveal fields that were swapped or skipped. ValueOf and SameByName
 * fetch properties by name through reflection, so one check serves records of unrelated types.
 * Read records come from the object pools, as leftovers of an earlier use are a danger of their
 * own.
 */
using System.Numerics;
using System.Reflection;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the server half writes into its answers is what the client half reads from them.</summary>
public sealed class RecordTests : IDisposable
{
    private readonly ItemGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_number_of_a_unit_arrives_under_its_name()
    {
        NumberedMonster monster = new();
        MonsterProp read = ObjectPoolEx<MonsterProp>.Get();
        read.ReadVarStore(monster.ToStore());
        Assert.Equal(monster.uniqueId, read.uniqueId);
        Assert.Equal((monster.monsterInfo.enemyID, monster.monsterInfo.model, 77), (read.configId, read.modelId, read.gateIndex));
        foreach (Stat stat in Enum.GetValues<Stat>())
        {
            // The stat is part of both tuples only so that a failure names it.
            Assert.Equal((stat, NumberedMonster.Of(stat)), (stat, ValueOf(read, stat.ToString())));
        }

        ServerEquipBuff buff = ServerBuffFactory.Ins.GetEquipBuff("");
        // Gives each bonus 1000 plus its own number, keyed by its name, so that a mix-up of two
        // bonuses shows.
        buff.Init(null, new ServerEquipAttrPackInfo(new ProtoEquipAttrPackInfo { BaseProp = { Enum.GetValues<Bonus>().Select(static bonus => new ProtoEquipDyProp { Key = bonus.ToString(), Value = 1000 + (int)bonus }) } }));
        monster.AddBuff(buff);
        // The bonuses of the buff have to be worked into dynamicProp before it is written below.
        monster.ForceUpdateBuffProp();
        DynamicProp bonuses = ObjectPoolEx<DynamicProp>.Get();
        bonuses.ReadVarStore(monster.dynamicProp.ToStore());
        foreach (Bonus bonus in Enum.GetValues<Bonus>())
        {
            Assert.Equal((bonus, 1000 + (int)bonus), (bonus, ValueOf(bonuses, bonus.ToString())));
        }
    }

    [Fact]
    public void The_hero_arrives_with_his_account()
    {
        // 1L << 40 does not fit into 32 bits, so gold cut down to an int on the way would be
        // noticed.
        ServerPlayerProp hero = ServerUnitManager.Ins.CreatePlayer(new G2C_GetUserInfo { UniqueId = 5, Level = 3, Exp = 11, Gold = 1L << 40, GateLevel = 1012, UserName = "Ann", GuidanceId = 6 });
        // Moves the hero on from level 1012, so 1013 is expected below.
        hero.SetPassLevel(1013, 4);
        PlayerProp read = ObjectPoolEx<PlayerProp>.Get();
        read.ReadVarStore(hero.ToStore());
        Assert.Equal(("5", "1003", "Role"), (read.uniqueId, read.configId, read.modelId));
        Assert.Equal((hero.heroInfo.flashDis, hero.heroInfo.needExp, 11), (read.teleportValue, read.needLevelExp, read.exp));
        Assert.Equal((1L << 40, 1013, 4, "Ann", 6), (read.gold, read.passGateLevel, read.passGateGift, read.userName, read.guidanceId));
        Assert.Equal((hero.maxHpValue, hero[Stat.SpeedValue]), (read.hpValue, read.speedValue));
    }

    [Fact]
    public void Slots_arrive_with_their_skills_and_what_is_inlaid()
    {
        ServerUsedSkillGroup slots = new();
        // Only slot 1 of the three is filled; the empty ones must arrive too, with an empty skill
        // id, or the later slots would shift.
        slots.Init(3);
        ServerMainSkillItem main = ServerItemManager.Ins.CreateMainSkillItem("SItem_FireBall")!;
        ProtoSkillCorrInfo correction = new() { Key = "FLY_SPEED", OverlapType = 3, ValueType = 1, FloatValue = 0.25f, StrValue = "text", X = 1f, Y = 2f, Z = 3f };
        ServerAssistSkillItem assist = ServerItemManager.Ins.CreateAssistSkill(new ProtoAssistSkillItem
        {
            UniqueId = 99,
            ItemId = "AItem_AstMoreShots",
            SkillCorrInfos = { correction },
            DynamicBuffInfo = new ProtoBuffInfo
            {
                UniqueId = 21, NeedMPKey = 1, NeedMPVaule = 2f, CastTimeKey = 3, CastTimeVaule = 4, ElementTypeKey = 5, ElementTypeRatio = 6f,
                ElementTypeValues = { 7f, 8f }, CoolDownKey = 3, CoolDownVaule = 0.5f, ExtraEffectRatio = 0.75f, ExtraEffect = "Burn",
            },
        });
        // Inlaid at place 2, with the others left empty, to show that the place itself arrives and
        // not just the order.
        main.AddAssist(assist, 2, out _);
        slots.Add(main, 1, 9.5f, out ServerUsedSkill written);
        // Started before writing, so that the times compared below belong to a running countdown.
        written.StartCountdown();

        UsedSkillGroup read = ObjectPoolEx<UsedSkillGroup>.Get();
        read.ReadVarStore(slots.ToStore());
        Assert.Equal((3, "", false, ""), (read.count, read[0]!.skillId, read[0]!.active, read[2]!.skillId));
        UsedSkill skill = read[1]!;
        SameByName(written, skill, "index", "skillId", "actualCoolTime", "startTime", "runningTime", "manual", "configCoolTime");
        SameByName(written.serverSkillProp, skill.skillProp, "needMP", "coolDown", "elementType", "extraEffectRatios", "extraEffects");
        SameByName(main, skill.mainSkillItem, "itemId", "uniqueId", "itemType", "locatType");
        Assert.Same(skill, read.GetSkill(main.uniqueId));
        Assert.Equal(written.skillInfo.skillID, skill.skillInfo!.skillID);
        Assert.Equal([false, false, true, false], skill.mainSkillItem.assistSkillItems.Select(static inlaid => inlaid is not null));
        // The tags of the main skill and of the inlaid one are joined on the client's side.
        Assert.True(skill.mainSkillItem.tagHash.SetEquals([.. main.skillInfo.skillTag, .. assist.assistskillInfo.skillTag]));

        AssistSkillItem inlaid = skill.mainSkillItem.assistSkillItems[2]!;
        SameByName(assist, inlaid, "itemId", "uniqueId", "itemType", "locatType");
        // The names come from the client's class, so a property added there is checked without a
        // change here, but it then needs a namesake in the server's record.
        SameByName(assist.dynamicBuffInfo, inlaid.assistRandomBuff!, [.. typeof(SkillAssistRandomBuff).GetProperties().Select(static property => property.Name)]);
        SameByName(correction, inlaid.skillCorrInfos.Single(), "key", "overlapType", "floatValue", "strValue");
        // Checked apart, because the server's record holds these differently: the type as a plain
        // number and the vector as X, Y and Z.
        Assert.Equal((ValueTypes.STRING, new Vector3(1f, 2f, 3f)), (inlaid.skillCorrInfos[0].valueType, inlaid.skillCorrInfos[0].vecValue));
        Assert.True(skill.mainSkillItem.TryGetCorrInfo(inlaid.skillCorrInfos[0].key, out List<SkillCorrInfo>? corrections));
        Assert.Equal(inlaid.skillCorrInfos, corrections);
    }

    [Fact]
    public void Equipment_from_the_pool_has_only_its_own_attributes()
    {
        // The second round can get the equipment released in the first. If reading only added to
        // its lists, the attributes would then appear twice.
        for (int i = 0; i < 2; i++)
        {
            ProtoEquipAttrPackInfo attributes = new() { BaseProp = { Attribute("AtkAdd", 5) }, DynamicProp = { Attribute("HPAdd", 15), Attribute("MPAdd", 25) } };
            ServerEquip written = ServerItemManager.Ins.CreateEquip(new ProtoEquipInfo { UniqueId = 98 + i, ItemId = "EWM021001N", AttrPackInfo = attributes });
            Equip read = ObjectPoolEx<Equip>.Get();
            read.ReadStore(written.ToStore());
            Assert.Equal((98L + i, (int)written.equipType), (read.uniqueId, read.equipType));
            // Value, minimum and maximum, as Attribute makes them: 5, 4 and 6.
            Assert.Equal([new("AtkAdd", 5, 4, 6)], read.baseAndRandomAttr.baseEquipDyProps);
            Assert.Equal([new("HPAdd", 15, 14, 16), new("MPAdd", 25, 24, 26)], read.baseAndRandomAttr.randomEquipDyProps);
            ObjectPoolEx<Equip>.Release(read);
        }

        static ProtoEquipDyProp Attribute(string key, int value) => new() { Key = key, Value = value, MinValue = value - 1, MaxValue = value + 1 };
    }

    /// <summary>
    /// Case is ignored because the two halves may spell a name differently. Only public properties
    /// are found; a name that is missing ends in a NullReferenceException, not in a failed
    /// comparison.
    /// </summary>
    private static object? ValueOf(object record, string name) =>
        record.GetType().GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)!.GetValue(record);

    private static void SameByName(object written, object read, params string[] names)
    {
        foreach (string name in names)
        {
            (object? expected, object? actual) = (ValueOf(written, name), ValueOf(read, name));
            // Sequences are compared item by item, and strings count as such. Anything else goes
            // through Equals on boxed values, so the types must match as well: an int 5 does not
            // equal a long 5.
            Assert.True(expected is System.Collections.IEnumerable ? Equivalent(expected, actual) : Equals(expected, actual), $"{name}: {expected} was read as {actual}.");
        }
    }

    /// <summary>
    /// Order matters, and a null on the reading side throws.
    /// </summary>
    private static bool Equivalent(object expected, object? actual) =>
        ((System.Collections.IEnumerable)expected).Cast<object>().SequenceEqual(((System.Collections.IEnumerable)actual!).Cast<object>());

    /// <summary>Has another value in each of its numbers.</summary>
    private sealed class NumberedMonster : ServerMonsterProp
    {
        public NumberedMonster()
        {
            Allocate();
            Init(API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId("Beetle_1")!, default);
            gateIndex = 77;
            // Runs after Init, so that the monster's own table values do not replace the numbers.
            foreach (Stat stat in Enum.GetValues<Stat>())
            {
                m_base[stat] = Of(stat);
            }
        }

        /// <summary>
        /// Starting at 100 keeps a value that was never read, and so is still 0, from passing as
        /// the right one.
        /// </summary>
        public static int Of(Stat stat) => 100 + (int)stat;
    }
}
