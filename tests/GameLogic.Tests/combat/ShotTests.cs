/*
 * Follows shots from the cast to the hurt reports they send. CastGame supplies a hero, a server
 * side and the skills spelled out in its rows. A test places monsters, casts through Begin or
 * Cast, lets game time run, and then reads _hits, which the constructor's listener fills in the
 * order of the reports. Several tests also check that nothing taken from the pools is left over.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class ShotTests : IDisposable
{
    /// <summary>
    /// The name before the first bar is what Begin looks up behind "SItem_", so a new row must
    /// follow that pattern.
    /// </summary>
    private readonly CastGame _game = new("Through|11:FrostShard,4:1-12-0-12-3,1:1-1-true|0.05", "Fan|11:FrostShard,4:5-12-15-12-1,1:1-1-true|0.05", "Homing|11:FireBall,2:10,1:1-1-true|0.05", "Curved|11:Scarab,6:3-0.2-10-1,1:1-1-true|0.05",
        "Curse|11:CurseMark,3:0.5,1:1-1-true|0.05", "Mark|11:CurseMark,3:0.5-0-2,1:1-1-true|0.05");
    private readonly List<string> _hits = [];

    public ShotTests() => API.NetEvent.Add(NetEventId.CLIENT_SERVER_SKILL_HURT, report => _hits.Add(report.GetString(11)));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_straight_shot_hits_as_many_as_it_may_in_passing_order()
    {
        // The monsters are made out of order on purpose: reports must come by distance, 2, 4, 6,
        // and not by creation. The shot may hit three, so its own target at 8 goes unhurt. The
        // first cast flies along x = 3 and leaves the row alone.
        string[] row = [.. new[] { 4f, 2f, 8f, 6f }.Select(static z => CastGame.Monster(0f, z).unitId)];
        Monster aside = CastGame.Monster(3f, 4f);
        Cast("Through", aside, new Vector3(3f, 0f, -2f));
        Assert.Equal([aside.unitId], _hits);
        _hits.Clear();
        Cast("Through", (DynamicUnit)UnitManager.Ins.GetUnitById(row[2])!, Vector3.Zero);
        Assert.Equal([row[1], row[0], row[3]], _hits);
    }

    [Fact]
    public void A_fan_opens_to_both_sides_of_the_target()
    {
        Monster target = CastGame.Monster(6f, 6f);
        Begin("Fan", target, Vector3.Zero);
        Assert.True(_game.Host.RunUntil(static () => CastGame.Effects == 5));
        // The target stands at 45 degrees, and five shots 15 degrees apart reach 30 to either
        // side. Pooled effects remain findable in the scene, so they are filtered out.
        Assert.Equal([15, 30, 45, 60, 75], SceneObject.FindComponents<EffectWarp>().Where(static effect => !effect.inPool).Select(static effect => (int)MathF.Round(effect.Transform.Euler.Y)).Order());
        Assert.Equal(45f, _game.Hero.Transform.Euler.Y, 0.1f);
    }

    [Theory]
    [InlineData(0.9f, false)]
    [InlineData(1.1f, true)]
    public void A_homing_shot_follows_who_gets_away_from_its_aim(float way, bool isHit)
    {
        Monster target = CastGame.Monster(0f, 8f);
        Begin("Homing", target, Vector3.Zero);
        _game.Host.Run(0.3f);
        // A step of 0.9 does not make the shot aim anew, so it passes the old place and misses.
        // After 1.1 it turns and hits.
        target.Transform.Position += new Vector3(way, 0f, 0f);
        _game.Host.Run(2f);
        Assert.Equal(isHit ? [target.unitId] : [], _hits);
        Assert.Equal(0, CastGame.Taken);
    }

    [Theory]
    [InlineData("Homing", 0)]
    [InlineData("Curved", 3)]
    public void Without_its_target_a_homing_shot_ends_and_curved_ones_fly_on_to_his_place(string skill, int flying)
    {
        Monster target = CastGame.Monster(0f, 8f);
        Begin(skill, target, Vector3.Zero);
        _game.Host.Run(0.55f);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DEAD, VarStore.CreateVarStore().AddString(target.unitId));
        _game.Step();
        _game.Step();
        Assert.Equal(flying, CastGame.Effects);
        // The newcomer takes the dead one's place. Curved shots strike him there, three times in
        // all, while the homing shot has already gone.
        string next = CastGame.Monster(0f, 8f).unitId;
        _game.Host.Run(2f);
        Assert.Equal(Enumerable.Repeat(next, flying), _hits);
    }

    [Theory]
    [InlineData("Mark", 2.3f, true)]
    [InlineData("Mark", 2.6f, false)]
    [InlineData("Curse", 9f, true)]
    public void Whoever_leaves_a_mark_with_a_reach_escapes(string skill, float way, bool isHit)
    {
        Monster target = CastGame.Monster(0f, 8f);
        Begin(skill, target, Vector3.Zero);
        _game.Host.Run(0.3f);
        // Mark has a reach that ends between 2.3 and 2.6 from where it was set. Curse names none
        // and strikes even at 9.
        target.Transform.Position += new Vector3(way, 0f, 0f);
        _game.Host.Run(1f);
        Assert.Equal(isHit ? [target.unitId] : [], _hits);
        Assert.Equal(0, CastGame.Taken);
    }

    private void Cast(string skill, DynamicUnit target, Vector3 from)
    {
        Begin(skill, target, from);
        _game.Host.Run(2f);
    }

    /// <summary>
    /// The hero must stand in his place before the cast, since the shot starts from him.
    /// </summary>
    private void Begin(string skill, DynamicUnit target, Vector3 from)
    {
        _game.Hero.Transform.Position = from;
        Fight.Cast(_game.Hero, _game.Fight.Give("SItem_" + skill, 0), target);
    }
}
