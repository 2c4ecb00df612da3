/*
 * Works out costs, replaced values, description numbers and the choice of a slot from a few small
 * table rows, so that each expected number can be reckoned by hand. The constructor fills the
 * tables before any item is made from them and empties the log, so that a test sees only its own
 * lines. Read builds a skill item on the server half, writes it to a store and reads that back as
 * the client's item; Store and Skill do the same for a single slot.
 */
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What screens read of skills: slots, costs and the numbers of their descriptions.</summary>
public sealed class ItemTextTests : IDisposable
{
    private readonly TableGame _game = new();

    public ItemTextTests()
    {
        TableGame.Give<SkillitemInfo>("SkillItem", "itemID,itemType,skillID,icon", "SMain,1,Main,Icon_Main", "AFire,2,Fire,", "AIce,2,Ice,", "ADust,2,Dust,");
        // The base of the numbers below: 10 mana, a cast time of 150 that is shown as 1.5, and a
        // cooldown of 3.
        TableGame.Give<SkillInfo>("Skill", "skillID,needMP,castTime,coolDown,skillIntensity,effAddRatio,addEffect", "Main,10,150,3,0.5;0;0.3,0.25,Burn;Call");
        TableGame.Give<AssistSkillInfo>("AssistSkill", "skillID,updateType,replaceTypes,replaceValue", "Fire,1,1;2,9:fire", "Ice,1,1,9:ice", "Dust,2,3,9:dust");
        TableGame.Give<BuffInfo>("Buff", "buffID,buffIntensity,triggerEffectPkg,lifeTime", "Burn,7,,2.5", "Call,0,Help,1", "Tri_Eff_Help,8,,4");
        _game.Log.Take();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Assist_skills_change_the_costs_and_the_first_one_decides_what_is_replaced()
    {
        MainSkillItem item = Read(
            ("AIce", new ProtoBuffInfo { NeedMPKey = 3, NeedMPVaule = -0.2f, CastTimeKey = 1, CastTimeVaule = 50, CoolDownKey = 4, CoolDownVaule = 0.5f }),
            ("AFire", new ProtoBuffInfo()),
            ("ADust", new ProtoBuffInfo { NeedMPKey = 7, NeedMPVaule = 9f }));
        // Mana is 10 less a fifth, so 8; the cast time is 150 and 50, shown as 2; the cooldown is
        // 3 and a half more, so 4.5. The change of ADust has the key 7 and leaves the mana alone.
        Assert.Equal(["8", "2", "4.5"], item.GetFinalConsume());
        // The cooldown keeps a quarter, whatever the assist skills say.
        ProtoBuffInfo quick = new() { CoolDownKey = 3, CoolDownVaule = -0.45f };
        // The two changes add up to -0.9, which would leave 0.3 of the cooldown of 3; the floor of
        // a quarter makes it 0.75.
        Assert.Equal(["10", "1.5", "0.75"], Read(("AFire", quick), ("ADust", quick)).GetFinalConsume());
        // AIce and AFire both claim type 1, which is logged once. AIce sits in the earlier place
        // and wins, AFire keeps type 2, and ADust inserts instead of replacing, so type 3 is found
        // only by TryGetInsertValue.
        Assert.Single(_game.Log.Take(), static line => line.Contains("already exist type = 1"));
        Assert.Equal(["ice", "fire", "none"], ((int[])[1, 2, 3]).Select(type => item.TrgGetReplaceValue(type, out IS_KeyValue? value) ? value.ItemVaule : "none"));
        Assert.True(item.TryGetInsertValue(3, out IS_KeyValue? inserted) && inserted.ItemVaule == "dust");

        VarStore fewer = ServerItemManager.Ins.CreateMainSkill(new ProtoMainSkillItem { UniqueId = 1, ItemId = "SMain" }).ToStore();
        // Reads into the same item again: what the earlier assist skills brought must be gone, and
        // the costs fall back to the plain row.
        item.ReadStore(fewer);
        Assert.Equal((false, false), (item.hasAssist, item.TrgGetReplaceValue(1, out _)));
        Assert.Equal(["10", "1.5", "3"], item.GetFinalConsume());
    }

    [Fact]
    public void Descriptions_get_their_numbers()
    {
        // Intensities are shown as percentages and the zero is left out: 50 and 30. Each effect
        // then gives its ratio, intensity and lifetime: 25, 7 and 2.5 for Burn, and 25, 8 and 4
        // for Call, taken from the row Tri_Eff_Help. The single ratio serves both effects.
        SkillInfo skill = API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo("Main")!;
        // The second effect only brings about another one, whose numbers count.
        Assert.Equal(["50", "30", "25", "7", "2.5", "25", "8", "4", ""], ItemUtils.GetSkillIntensity(skill));
        MainSkillItem item = Read(("AFire", new ProtoBuffInfo { CastTimeVaule = -2, ElementTypeRatio = 0.5f, ExtraEffectRatio = 0.1f, ExtraEffect = "Call", CoolDownVaule = -0.3f }));
        // The minus signs are dropped: -2 is shown as 200 and -0.3 as 30.
        Assert.Equal(["200", "50", "10", "8", "4", "30"], ItemUtils.GetAssistSkillParms(item.assistSkillItems[0]!));
        Assert.Equal(["Icon_Main", "", ""], ((string[])["SMain", "SOther", ""]).Select(static id => ItemUtils.GetIconName((int)ItemType.MainSkill, id)));
    }

    [Fact]
    public void The_first_skill_that_can_be_cast_is_taken()
    {
        UsedSkillGroup slots = new UsedSkillGroup().Init(4);
        slots.Add(Skill(1, 30, resting: true));
        slots.Add(Skill(2, 50));
        slots.Add(Skill(3, 10));
        // With 40 mana slot 1 is resting and slot 2 too dear, so slot 3 is taken; 60 pays for slot
        // 2, and 5 for none.
        Assert.Equal((3, 2, -1), (Pick(40), Pick(60), Pick(5)));
        // Empties slot 3 and puts the skill that costs 20 into slot 0, which is then found first.
        slots.SwapSkill(3, Store(0, 20), 0, null);
        Assert.Equal((null, 0, 20), (slots[3], Pick(60), slots[0]!.skillProp.needMP));
        slots.Reset();
        // Reset has ended the rest of slot 1, and exactly 30 mana is enough for its cost of 30.
        Assert.Equal(1, Pick(30, without: 0));
        slots.Recycle();
        Assert.Equal((0, -1), (slots.count, Pick(60)));

        int Pick(int mana, int without = -1)
        {
            // The slot is emptied for good, not only for this pick.
            if (without >= 0)
            {
                slots.skillInfos[without] = null;
            }
            return slots.TryGetSkill(out UsedSkill? skill, mana) ? skill.index : -1;
        }
    }

    private static MainSkillItem Read(params (string Item, ProtoBuffInfo Change)[] assists)
    {
        ServerMainSkillItem written = ServerItemManager.Ins.CreateMainSkill(new ProtoMainSkillItem { UniqueId = 1, ItemId = "SMain" });
        for (int i = 0; i < assists.Length; i++)
        {
            // Places follow the order of the arguments, which decides who wins a replaced type.
            // Unique ids start at 2 because the main skill has 1.
            written.AddAssist(ServerItemManager.Ins.CreateAssistSkill(new ProtoAssistSkillItem { UniqueId = 2 + i, ItemId = assists[i].Item, DynamicBuffInfo = assists[i].Change }), i, out _);
        }
        MainSkillItem read = new();
        read.ReadStore(written.ToStore());
        return read;
    }

    private static VarStore Store(int index, int mana) =>
        ServerUsedSkill.CreateStore(index, "Main", 5f, 0f, -1f, true, 5f, ServerSkillProp.CreateStore(mana, 5f, null, null, null), false);

    private static UsedSkill Skill(int index, int mana, bool resting = false)
    {
        // The group made here only turns the store into a skill; the caller adds that to the group
        // under test.
        UsedSkill skill = new UsedSkillGroup().CreateCSkill(Store(index, mana));
        if (resting)
        {
            skill.StartCountdown();
        }
        return skill;
    }
}
