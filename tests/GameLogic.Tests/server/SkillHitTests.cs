/*
 * Tests how reported hits of a running cast turn into damage, buffs and answers to the client.
 * Begin puts Fire into a slot as skill 21 and the hero at x = 0. A test then places its targets,
 * starts the cast with Play, lets the host run until a hit time has passed, and only then reports
 * hits through Hurt. Results are read from hpValue, Buffs, the log and the answers numbered 14.
 * The last test needs no cast and calls ServerFragmentUtils directly.
 */
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class SkillHitTests
{
    /// <summary>
    /// Burn and Chill live for 60 seconds, far longer than a test runs, so neither can time out
    /// before it is checked.
    /// </summary>
    private static readonly BuffRow[] s_buffs = [new("Burn") { Life = 60f }, new("Chill") { Life = 60f }, new("Thorns", ServerBuffType.Thorny) { Param = "100" }];

    [Fact]
    public void Each_segment_gives_its_own_buff_to_all_whom_it_hits()
    {
        using SkillGame game = Begin("Fire,0,0;0.5;1,9,1,1,Burn;Chill");
        // Radius row 2 reaches 3 units, so near at 2 is hit without being named and far at 9 is
        // not. The runs add up to 0.1, 0.6 and 1.1 seconds, each just past one of the hit times 0,
        // 0.5 and 1.
        ServerMonsterProp near = SkillGame.Place(UnitGame.Monster(Target(1000)), 2f);
        ServerMonsterProp far = SkillGame.Place(UnitGame.Monster(Target(1000)), 9f);
        game.Play(21);
        game.Hurt(2);
        Assert.Equal(1000, near.hpValue); // No segment has begun yet.
        game.Host.Run(0.1f);
        game.Hurt(2);
        Assert.Equal("Burn", Buffs(near));
        Assert.True(near.hpValue < 1000);
        game.Host.Run(0.5f);
        game.Hurt(3, far.uniqueId);
        game.Host.Run(0.5f);
        // The third segment has no entry of its own in "Burn;Chill": the hit still counts among
        // the three answers, but far keeps a single Chill.
        game.Hurt(3, far.uniqueId);
        Assert.Equal("Chill", Buffs(far));
        Assert.Equal("Burn", Buffs(near));
        Assert.Equal(3, game.Take(14).Length);
        game.Hurt(3, "nobody");
        Assert.Empty(game.Take(14));
        Assert.Empty(game.Log.Take());
    }

    [Theory]
    [InlineData(1, "nobody", FragmentType.NormalHurt, "ServerHurtFragment::Execute not found targetUid = nobody")]
    [InlineData(9, "", FragmentType.NormalHurt, "ServerHurtFragment::Execute failed , not found radiusType = 9")]
    [InlineData(9, "", FragmentType.Restore, "ServerHurtFragment::Execute failed , not found radiusType = 9")]
    [InlineData(1, "", FragmentType.Sound, "ServerSkillAssemble::RecivedDamageRequest not found type = Sound")]
    [InlineData(1, "", (FragmentType)5, "ServerSkillAssemble::RecivedDamageRequest not found type = 5")]
    public void A_report_that_fits_nothing_is_told_and_the_cast_goes_on(int radiusType, string target, FragmentType type, string reason)
    {
        using SkillGame game = Begin("Fire,0,0,9");
        ServerMonsterProp monster = SkillGame.Place(UnitGame.Monster(Target(1000)), 2f);
        game.Play(21);
        game.Host.Run(0.1f);
        game.Hurt(radiusType, target, type);
        Assert.Equal(["Warning: " + reason], game.Log.Take());
        Assert.Equal(1000, monster.hpValue);
        game.Hurt(1, monster.uniqueId);
        // One answer stands for both reports: the misfit gave none, and the same cast could still
        // hit the named monster afterwards.
        Assert.Single(game.Take(14));
    }

    [Fact]
    public void Healing_reaches_ones_own_side()
    {
        using SkillGame game = Begin("Fire,0,0,9,1,1,Burn");
        SkillGame.Place(game.Hero, 0f);
        ServerMonsterProp monster = SkillGame.Place(UnitGame.Monster(Target(1000)), 1f);
        game.Play(21);
        game.Host.Run(0.1f);
        // The monster at x = 1 is well within 3 units too, yet only the hero gets Burn. Naming the
        // monster with row 1 does reach it, and none of the three reports yields an answer 14.
        game.Hurt(2, game.Hero.uniqueId, FragmentType.Restore);
        Assert.Equal(("Burn", ""), (Buffs(game.Hero), Buffs(monster)));
        game.Hurt(1, monster.uniqueId, FragmentType.Restore);
        game.Hurt(2, "nobody", FragmentType.Restore);
        Assert.Equal("Burn", Buffs(monster));
        Assert.Empty(game.Take(14));
    }

    [Fact]
    public void An_attacker_who_dies_of_his_first_target_hits_no_other()
    {
        using SkillGame game = Begin("Fire,0,0,9,1,1,Burn");
        ServerMonsterProp[] monsters = [.. Enumerable.Range(1, 3).Select(x => SkillGame.Place(UnitGame.Monster(Target(1000)), x))];
        Array.ForEach(monsters, monster => UnitGame.Give(monster, "Thorns"));
        ServerPartnerProp partner = SkillGame.Place(ServerUnitManager.Ins.CreatePartner("Partner_Fox", default)!, 0f);
        // Kept aside because the partner dies during the hit, while the log and GetSkillLogic are
        // checked by his id afterwards.
        string partnerUid = partner.uniqueId;
        ServerMainSkillItem attack = ServerItemManager.Ins.CreateHiddenSkillItem("HFire")!;
        ServerSkillManager.Ins.CreateSkillLogic(partner, 1).AddSkill(attack, 0, 0f, out _);
        partner.hpValue = 1;
        game.Play(attack.uniqueId, unit: partnerUid);
        game.Host.Run(0.1f);
        game.Log.Take();
        // Row 2 covers the monsters at 1, 2 and 3. Thorns on the first kills the partner, who has
        // 1 hit point, so the search for the attacker fails once and the other two monsters lose
        // nothing.
        game.Hurt(2, attacker: partnerUid);
        Assert.Equal(["Warning: ServerHurtFragment::Execute not found attackUid = " + partnerUid], game.Log.Take());
        Assert.Equal([true, false, false], monsters.Select(monster => monster.hpValue < 1000));
        Assert.Equal("Burn Thorns", Buffs(monsters[0]));
        Assert.Null(ServerSkillManager.Ins.GetSkillLogic(partnerUid));
    }

    [Theory]
    [InlineData(new[] { 1f, 1f }, "Burn Chill")]
    [InlineData(new[] { 1f, -1f, 1f }, "Burn Burn")]
    [InlineData(new float[0], "")]
    public void Further_buffs_come_by_their_own_chances(float[] chances, string expected)
    {
        using SkillGame game = Begin("Fire,0,0,9");
        ServerMonsterProp monster = SkillGame.Place(UnitGame.Monster(Target(1000)), 1f);
        // Chances pair with buffs by position: 1, -1, 1 gives Burn, skips Chill and gives a second
        // Burn, while 1, 1 leaves the third buff without a chance and so ungiven.
        ServerFragmentUtils.AddAssistBuff(monster, ["Burn", "Chill", "Burn"], [.. chances], 0, game.Hero.uniqueId);
        // Neither call adds anything despite a chance of 1: this one passes 0 as its fourth
        // argument, the next passes 1 but names a buff that is not in s_buffs.
        ServerFragmentUtils.AddBuff(monster, ["Chill"], 1f, 0, game.Hero.uniqueId);
        ServerFragmentUtils.AddBuff(monster, ["nothing"], 1f, 1, game.Hero.uniqueId);
        Assert.Equal(expected, Buffs(monster));
    }

    private static SkillGame Begin(string skill)
    {
        SkillGame game = new([skill], s_buffs);
        game.Slot("Fire", 21);
        SkillGame.Place(game.Hero, 0f);
        game.Take();
        return game;
    }

    private static MonsterInfo Target(int hp) => new() { baseHP = hp, baseAtk = 10, baseEvd = -1000000 };

    private static string Buffs(ServerProp unit)
    {
        List<string> ids = [];
        unit.GetBuffIds(ids);
        return string.Join(' ', ids);
    }
}
