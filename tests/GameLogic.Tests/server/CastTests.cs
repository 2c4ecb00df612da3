using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class CastTests
{
    private static readonly string[] s_skills = ["Fire,12,0.5;0.2,3", "Odd,1,0.1,1,1,0,,9", "Late,0,4.9;6,0"];

    [Fact]
    public void A_cast_begins_its_rest_then_its_segments_in_the_order_of_their_times()
    {
        using SkillGame game = new(s_skills);
        game.Slot("Fire", 21);
        int mana = game.Hero.mpValue;
        game.Play(21);
        Assert.Equal(["61 7,21,"], game.Take(59, 60, 61, 66));
        Assert.Equal(12, mana - game.Hero.mpValue);
        game.Host.Run(0.2f);
        Assert.Equal(["59 11,0,"], game.Take(59));
        game.Host.Run(0.2f);
        Assert.Empty(game.Take(59));
        game.Host.Run(0.1f);
        Assert.Equal(["59 11,1,"], game.Take(59));
        game.Host.Run(5f);
        game.Hurt(1);
        Assert.Equal(["Info: SkillManager::ExecuteHurt Has been removed , uniqueId = 11 skillId = "], game.Log.Take());
    }

    [Fact]
    public void Segments_after_the_end_never_come_and_a_unit_that_goes_takes_its_casts_along()
    {
        using SkillGame game = new(s_skills);
        game.Slot("Late", 21);
        game.Play(21);
        game.Host.Run(7f);
        Assert.Equal(["59 11,0,"], game.Take(59));
        game.Play(21, castId: 12);
        ServerSkillManager.Ins.DestroySkillLogic(game.Hero.uniqueId);
        game.Host.Run(7f);
        Assert.Empty(game.Take(59));
    }

    [Theory]
    [InlineData(99, 12, "Unable to play skills uniqueId = 7 mainSkillUid = 99 maunal = true")]
    [InlineData(21, 11, "Skill Logic already exists uniqueId = 7 skillId = 21 maunal = true")]
    [InlineData(22, 12, "ServerSkillLogic::Play nothing carries out skillId = Odd")]
    [InlineData(23, 12, "Mp is not enough ! mainSkillUid = 23")]
    public void A_refused_cast_costs_nothing(long mainSkillUid, int castId, string reason)
    {
        using SkillGame game = new([.. s_skills, "Dear,100000,0.1,1"]);
        game.Slot("Late", 20, 3);
        game.Slot("Fire", 21);
        game.Slot("Odd", 22, 1);
        game.Slot("Dear", 23, 2);
        game.Play(20);
        game.Take();
        game.Log.Take();
        int mana = game.Hero.mpValue;
        game.Play(mainSkillUid, castId);
        Assert.Equal([$"60 7,{castId},"], game.Take(59, 60, 61));
        Assert.Equal(["Warning: " + reason], game.Log.Take());
        Assert.Equal(mana, game.Hero.mpValue);
        Assert.False(game.Skills.Get(mainSkillUid)?.active ?? false);
    }

    [Fact]
    public void Mana_may_be_spent_to_the_last_point()
    {
        using SkillGame game = new(s_skills);
        game.Slot("Fire", 21);
        game.Hero.ReduceMp(game.Hero.mpValue - 12);
        game.Play(21);
        Assert.Equal(["61 7,21,"], game.Take(60, 61));
        Assert.Equal(0, game.Hero.mpValue);
    }

    // The player may want a longer interval; then only the time until he may cast by hand changes.
    [Theory]
    [InlineData(0f, "{0,Fire,4.5,")]
    [InlineData(9f, "{0,Fire,9,")]
    public void Who_is_stunned_casts_nothing_and_who_is_slowed_rests_longer(float interval, string told66)
    {
        using SkillGame game = new(s_skills, new BuffRow("Stun") { IsStun = true, Life = 1f }, new BuffRow("Chill") { Group = 2, Life = 2f, Bonuses = [(Bonus.CDRedPct, -50)] });
        ServerUsedSkill fire = game.Slot("Fire", 21);
        game.Skills.UpdateTime(21, interval);
        UnitGame.Give(game.Hero, "Stun");
        game.Play(21);
        Assert.Equal(["60 7,11,"], game.Take(60, 61));
        UnitGame.Give(game.Hero, "Chill");
        game.Host.Run(1.2f);
        game.Play(21);
        string[] told = game.Take(60, 61, 66);
        Assert.Equal("61 7,21,", told[0]);
        Assert.Contains(told66, Assert.Single(told[1..]), StringComparison.Ordinal);
        Assert.Equal(4.5f, fire.configCoolTime, tolerance: 1e-5f);
        game.Host.Run(4.6f);
        game.Play(21, castId: 12);
        Assert.Equal(3f, fire.configCoolTime, tolerance: 1e-5f);
    }

    [Fact]
    public void By_hand_a_skill_waits_for_its_own_rest_by_itself_for_that_of_the_player()
    {
        using SkillGame game = new(s_skills);
        game.Slot("Fire", 21);
        game.Skills.UpdateTime(21, 5f);
        game.Play(21);
        game.Host.Run(2.8f);
        game.Play(21, castId: 12);
        Assert.Equal(["60 7,12,"], game.Take(60, 62, 63));
        game.Host.Run(0.3f);
        game.Play(21, castId: 13, manual: false);
        Assert.Equal(["63 7,21,", "60 7,13,"], game.Take(60, 62, 63));
        game.Play(21, castId: 14);
        Assert.Equal(["61 7,21,"], game.Take(60, 61));
        game.Host.Run(5.1f);
        Assert.Equal(["63 7,21,", "62 7,21,"], game.Take(62, 63));
    }

    [Fact]
    public void A_skill_rests_on_outside_its_slot()
    {
        using SkillGame game = new(s_skills);
        game.Slot("Fire", 21);
        game.Play(21);
        game.Host.Run(1f);
        game.Take();
        Assert.True(game.Skills.RemoveSkill(21, out _));
        Assert.Equal(["62 7,21,"], game.Take(61, 62));
        game.Host.Run(1f);
        game.Skills.AddSkill((ServerMainSkillItem)ServerBagManager.Ins.GetItemInfo(21)!, 2, 0f, out ServerUsedSkill usedSkill);
        Assert.True(usedSkill is { active: true, manual: true });
        game.Host.Run(0.8f);
        Assert.Empty(game.Take(61, 62));
        game.Host.Run(0.2f);
        Assert.Equal(["62 7,21,"], game.Take(61, 62));
    }

    // 12 mana with 0.4 more; 3 s with 20 % of the hero's own and 0.1 of a piece of equipment less.
    [Fact]
    public void Assist_skills_equipment_and_the_heros_numbers_work_together()
    {
        using SkillGame game = new(s_skills, new BuffRow("Haste") { Bonuses = [(Bonus.CDRedPct, 20)] });
        ServerEquip hat = ServerItemManager.Ins.CreateEquip(new ProtoEquipInfo { UniqueId = 41, ItemId = SkillGame.Hat });
        ServerUsedSkillGroupStorage slots = (ServerUsedSkillGroupStorage)game.Skills.skillGroup;
        slots.AddEquip(hat);
        ServerUsedSkill usedSkill = game.Slot("Fire", 21);
        Assert.Equal(3f, usedSkill.actualCoolTime); // Put on while all slots were empty, it changes none.
        ((ServerMainSkillItem)ServerBagManager.Ins.GetItemInfo(21)!).AddAssist(SkillGame.OwnAssist("Wide", 31, 0.4f), 0, out _);
        UnitGame.Give(game.Hero, "Haste");
        for (int i = 0; i < 3; i++)
        {
            game.Skills.Reset();
            slots.AddEquip(hat);
            slots.AddEquip(hat);
            slots.RefreshFixedSkillBuff();
            Assert.Equal(16, usedSkill.serverSkillProp.needMP);
            Assert.Equal(2.1f, usedSkill.actualCoolTime, tolerance: 1e-5f);
        }
        Assert.True(slots.RemoveEquip(hat));
        Assert.False(slots.RemoveEquip(hat));
        Assert.Equal(2.4f, usedSkill.actualCoolTime, tolerance: 1e-5f);
    }
}
