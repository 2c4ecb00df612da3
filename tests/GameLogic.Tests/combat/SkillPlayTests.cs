/*
 * Plays whole casts in a headless game and checks that they start, strike and end as they should.
 * A test usually builds a CastGame, places a monster, gives the hero a skill, casts it and runs
 * the clock. At the end the caster's state, CastGame.Taken and CastGame.Effects show whether a
 * cast left anything behind. Skills come from the game's own tables, through Rows, or from short
 * rows handed to CastGame. The order of steps and the waiting times matter, as many tests step in
 * while a cast is still under way.
 */
using Xunit;

namespace Velmora.GameLogic.Tests;

public class SkillPlayTests
{
    [Fact]
    public void Every_skill_ends_with_every_assist_skill_that_fits()
    {
        using CastGame game = new();
        string[][] assists = Rows("AssistSkill");
        // Rows of kind "2" are left out. Kind "1" can carry assist skills and goes through Give,
        // and what remains is cast as a plain attack.
        foreach (string[] item in Rows("SkillItem").Where(static row => row[2] != "2"))
        {
            string[] tags = API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(item[3])!.skillTag;
            // The empty name stands for the cast without any assist skill. Others join only if
            // their tag is among those of the skill, and plain attacks are played just once.
            foreach (string assist in item[2] == "1" ? ["", .. assists.Where(row => tags.Contains(row[2])).Select(static row => "AItem_" + row[1])] : (string[])[""])
            {
                Monster target = CastGame.Monster(0f, 3f);
                UsedSkill skill = item[2] == "1" ? game.Fight.Give(item[1], 0, [.. new[] { assist }.Where(static name => name != "")]) : game.Fight.GiveAttack(item[1]);
                Fight.Cast(game.Hero, skill, target);
                game.Host.Run(0.2f);
                // The names stand on both sides only so that a failure tells which pair broke.
                Assert.Equal((item[1], assist, UnitState.SKILL), (item[1], assist, game.Hero.state));
                game.Host.Run(3.5f);
                Assert.Equal((item[1], assist, UnitState.IDLE, 0, 0), (item[1], assist, game.Hero.state, CastGame.Taken, CastGame.Effects));
                // The hero stays and the target goes, so the next pair again meets a single
                // monster.
                UnitManager.Ins.Clear(false);
            }
        }
    }

    /// <summary>
    /// The first line holds the headings and is skipped. Cells are split at each comma, so none may
    /// contain one.
    /// </summary>
    private static string[][] Rows(string table) =>
        [.. Resources.Load<TextAsset>("Config/Xml/" + table)!.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(static line => line.Split(','))];

    [Fact]
    public void Effects_are_seen_to_their_end()
    {
        using HeadlessHost host = new();
        foreach (SceneObject effect in ((string[])["skills", "hits", "hero", "world"]).SelectMany(static folder => Resources.LoadAll<SceneObject>("effects/" + folder)))
        {
            List<Particles> parts = effect.GetComponentsInChildren<Particles>();
            // Shots and what lasts are given back by those who show them.
            if (effect.GetComponentInChildren<Ribbon>() == null && !parts.Exists(static part => part.Loops))
            {
                // The latest particle ends at its delay plus its longest life. An effect without
                // an EffectWarp is granted 1 second. Max throws on an empty list, so an effect
                // that gets here needs at least one particle part.
                float seconds = effect.GetComponent<EffectWarp>() is var warp && warp != null ? warp.destroyTime : 1f;
                Assert.True(parts.Max(static part => part.Delay + part.Life.Y) <= seconds + 0.001f, $"{effect.Name} lasts longer than {seconds} s.");
            }
        }
    }

    /// <summary>
    /// The hits tell what a gap costs. A shot without its figure or with a count of 0 never
    /// strikes, but a missing effect at the blow, an unknown animation, slot or fragment type, or a
    /// speed of 0 still lets the one hit through.
    /// </summary>
    [Theory]
    [InlineData("10:skill,11:Nothing,9:0.1-0/1/1-0/0/0-1,1:2-1-true", 1, "Nothing")]
    [InlineData("10:skill,11:Nothing,3:0.1,1:2-1-true", 1, "Nothing")]
    [InlineData("10:skill,11:Nothing,2:12,1:1-1-true", 0, "Nothing")]
    [InlineData("10:skill,11:Nothing,6:3-0.1-12-1,1:1-1-true", 0, "Nothing")]
    [InlineData("10:skill,11:Nothing,4:3-9-10-12-1,1:1-1-true", 0, "Nothing")]
    [InlineData("10:dance,11:Slash,9:0.1-0/1/1-0/0/0-1,1:2-1-true", 1, "dance")]
    [InlineData("10:skill,11:Slash,9:0.1-0/1/1-0/0/0-11,1:2-1-true", 1, "slot = 11")]
    [InlineData("10:skill,11:FrostShard,4:0-9-10-12-1,1:1-1-true", 0, "count = 0")]
    [InlineData("10:skill,11:Scarab,6:0-0.1-12-1,1:1-1-true", 0, "count = 0")]
    [InlineData("10:skill,11:FrostShard,4:1-9-10-0-1,1:1-1-true", 1, "speed = 0")]
    [InlineData("10:skill,11:FireBall,2:0,1:1-1-true", 1, "speed = 0")]
    [InlineData("10:skill,7:1-2,11:Slash,9:0.1-0/1/1-0/0/0-1,1:2-1-true", 1, "type = 7")]
    public void What_is_missing_is_told_once_and_the_cast_ends(string segment, int hits, string told)
    {
        using CastGame game = new($"Odd|{segment}|0.05");
        Monster target = CastGame.Monster(0f, 2f);
        UsedSkill skill = game.Fight.Give("SItem_Odd", 0);
        // One step and an emptied log drop what was said while the skill was loaded, so the single
        // warning expected below must come from the cast.
        game.Step();
        game.Log.Take();
        int reports = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_SKILL_HURT, _ => reports++);
        Fight.Cast(game.Hero, skill, target);
        game.Host.Run(3f);
        Assert.Contains(told, Assert.Single(game.TakeWarnings()));
        Assert.Equal((hits, UnitState.IDLE, 0, 0), (reports, game.Hero.state, CastGame.Taken, CastGame.Effects));
    }

    [Fact]
    public void The_body_answers_the_press_and_a_blow_is_seen_and_felt_at_once()
    {
        using CastGame game = new();
        Monster target = CastGame.Monster(0f, 2f);
        UsedSkill skill = game.Fight.GiveAttack("SItemMonsterDefault");
        game.Step();
        Fight.Cast(game.Hero, skill, target);
        float pressed = Time.Now;
        // The name alone could be set without the clip moving, so its time must have advanced as
        // well.
        Assert.True(game.Host.RunUntil(() => game.Hero.animationName == "attack" && game.Hero.animationTime > 0f));
        Assert.InRange(Time.Now - pressed, 0f, 0.05f);

        Assert.True(game.Host.RunUntil(static () => CastGame.Effects > 0));
        int frame = Time.FrameCount;
        Assert.True(game.Host.RunUntil(() => CastGame.Lost(target) > 0));
        // The loss of health may come in the frame of the first effect or up to two frames later.
        Assert.InRange(Time.FrameCount - frame, 0, 2);
    }

    [Fact]
    public void A_shot_whose_target_dies_hits_nobody_who_gets_its_figure()
    {
        using CastGame game = new();
        Monster target = CastGame.Monster(0f, 12f);
        UsedSkill skill = game.Fight.Give("SItem_FireBall", 0);
        Fight.Cast(game.Hero, skill, target);
        // Waits until the shot is really in the air. Destroying the target earlier would test the
        // cast instead of the flight.
        Assert.True(game.Host.RunUntil(static () => ObjectPoolEx<ShootTrack>.CountActive > 0));
        UnitManager.Ins.DestroyMonster(target.GetComponent<MonsterWarp>()!);
        Monster other = CastGame.Monster(6f, 6f);
        // The pool hands out the same object again. A shot that compared only references would
        // take the newcomer for its target, so this line proves that the trap is set.
        Assert.Same(target, other);
        game.Host.Run(3f);
        Assert.Equal((0, 0, 0), (CastGame.Lost(other), CastGame.Taken, CastGame.Effects));
    }

    [Fact]
    public void Who_dies_in_his_wind_up_strikes_nobody()
    {
        using CastGame game = new();
        Monster jackal = CastGame.Monster(0f, 2f);
        int health = game.Hero.unitProp.hpValue;
        Fight.Cast(jackal, jackal.skillGroup[0]!, game.Hero);
        // After 0.2 seconds the blow has not yet fallen. The server's health is set to 0 along
        // with the message, so that both sides hold him dead.
        game.Host.Run(0.2f);
        Fight.Server(jackal).hpValue = 0;
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DEAD, VarStore.CreateVarStore().AddString(jackal.unitId));
        game.Host.Run(1.5f);
        Assert.Equal((health, false), (game.Hero.unitProp.hpValue, jackal.isCanMove));

        // His figure takes his casts along, and whoever gets it next stays as he is.
        UnitManager.Ins.DestroyMonster(jackal.GetComponent<MonsterWarp>()!);
        Assert.Equal(0, CastGame.Taken);
        // The newcomer is expected to be the same pooled object, which is why jackal is read
        // below. If an old cast were still alive, its end would put him back to IDLE.
        CastGame.Monster(0f, 2f).Run();
        game.Host.Run(2f);
        Assert.Equal(UnitState.RUN, jackal.state);
    }

    [Theory]
    [InlineData("SItem_FireBall", 0.7f)]
    [InlineData("SItem_FrostFan", 0.7f)]
    [InlineData("SItem_ScarabSwarm", 0.8f)]
    [InlineData("SItem_ThunderCall", 0.4f)]
    public void Nothing_stays_in_the_air_when_the_fight_is_left(string item, float seconds)
    {
        using CastGame game = new();
        Monster target = CastGame.Monster(0f, 12f);
        Fight.Cast(game.Hero, game.Fight.Give(item, 0), target);
        game.Host.Run(seconds);
        // Makes sure the chosen moment falls within the cast. Without it the test would also pass
        // when there was nothing to clear.
        Assert.NotEqual(0, CastGame.Taken);
        SkillManager.Ins.Clear();
        Assert.Equal(0, CastGame.Taken);
        game.Host.Run(2f);
        Assert.Equal((0, 0), (CastGame.Lost(target), CastGame.Effects));
    }

    [Fact]
    public void A_hero_who_was_sent_off_goes_on_when_his_cast_ends()
    {
        using CastGame game = new();
        Fight.Cast(game.Hero, game.Fight.GiveAttack("SItemMonsterDefault"), CastGame.Monster(0f, 2f));
        game.Host.Run(0.3f);
        // The order to run comes in the middle of the cast. The cast's end may set the hero to
        // IDLE only if he is still busy with it, so RUN must survive.
        game.Hero.Run();
        game.Host.Run(2f);
        Assert.Equal((UnitState.RUN, 0), (game.Hero.state, CastGame.Taken));
    }

    [Fact]
    public void Who_casts_again_is_free_when_his_last_cast_ends()
    {
        using CastGame game = new();
        Monster target = CastGame.Monster(0f, 3f);
        UsedSkill ball = game.Fight.Give("SItem_FireBall", 0);
        Fight.Cast(game.Hero, game.Fight.GiveAttack("SItemMonsterDefault"), target);
        game.Host.Run(0.3f);
        Fight.Cast(game.Hero, ball, target);
        game.Host.Run(0.3f);
        // At this point 0.6 seconds have passed since the first attack. Its end must not release
        // the hero, who now belongs to the second cast.
        Assert.Equal(("skill", UnitState.SKILL), (game.Hero.animationName, game.Hero.state));
        game.Host.Run(2f);
        Assert.Equal((UnitState.IDLE, 0), (game.Hero.state, CastGame.Taken));
    }

    [Fact]
    public void The_second_blow_of_a_combo_that_cuts_another_cast_short_keeps_nobody_busy()
    {
        using CastGame game = new("Combo|10:slash;10:attack|0.05;1.2");
        // A semicolon parts the two segments and, behind the bar, their times. The ball is cast at
        // 1.0 and seen at 1.15, just before the second blow at 1.2 breaks in. Both casts must then
        // let go of the hero.
        Monster target = CastGame.Monster(0f, 3f);
        UsedSkill combo = game.Fight.Give("SItem_Combo", 0), ball = game.Fight.Give("SItem_FireBall", 1);
        Fight.Cast(game.Hero, combo, target);
        game.Host.Run(1f);
        Fight.Cast(game.Hero, ball, target);
        game.Host.Run(0.15f);
        Assert.Equal(("skill", UnitState.SKILL), (game.Hero.animationName, game.Hero.state));
        game.Host.Run(3f);
        Assert.Equal((UnitState.IDLE, 0), (game.Hero.state, CastGame.Taken));
    }
}
