/*
 * Lets attack behaviours run in a small fight and records the attack events meant for the server.
 * The fixture creates the game first and then listens, so each test starts with an empty record.
 * Behaviour trees drive the units, and simulated time decides what has been reported.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>Basic attacks: whom they report to the server, and when.</summary>
public sealed class AttackTests : IDisposable
{
    private readonly MindGame _game = new();
    private readonly List<(string Attacker, string Hit, int Gate)> _reports = [];

    public AttackTests() => API.NetEvent.Add(NetEventId.CLIENT_SERVER_ATTACK, store => _reports.Add((store.GetString(0), store.GetString(1), store.GetInt(8))));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_monster_strikes_once_and_rests()
    {
        Monster monster = _game.Add("Jackal_1", 18f);
        monster.Transform.Position = new Vector3(0f, 0f, 2f);
        BehaviorTree tree = MindGame.Act(monster, """<Repeat><Sequence><CheckAttackPlayer attackObject="$Unit"/><MonsterAttack attackObject="$Unit" animationName="thrust" hudTime="0.2"/></Sequence></Repeat>""");
        _game.Host.Run(0.1f);
        // The blow is not reported at once; it falls due later in the animation.
        Assert.Empty(_reports);
        _game.Host.Run(1.9f);
        Assert.Equal([(monster.unitId, _game.Hero.unitId, -1)], _reports);
        // The monster stands at z = 2 and the hero at the origin, so facing him means looking
        // along -Z.
        Assert.True(tree.IsRunning && monster.Transform.Forward.Z < -0.99f, "it looks at him");
        _game.Host.Run(1.5f);
        Assert.Equal(2, _reports.Count);
    }

    [Fact]
    public void The_hero_leaps_at_a_monster_that_is_too_far_away()
    {
        // This monster only runs CheckCombo, so the single report expected below is the hero's
        // own.
        Monster monster = _game.Add("Brute_1", 18f, "<Repeat><CheckCombo/></Repeat>");
        monster.Transform.Position = new Vector3(0f, 0f, 5f);
        MindGame.Act(_game.Hero, """<ManualPlayerAttack animationName="attack" hudTime="0.3" isTeleport="true" teleportSpeedValue="20"/>""");
        _game.Host.Run(1f);
        // He stops short of the monster by both radii and a gap of 0.2, give or take 0.25.
        Assert.Equal(5f - monster.radius - _game.Hero.radius - 0.2f, _game.Hero.Transform.Position.Z, 0.25f);
        Assert.Equal([(_game.Hero.unitId, monster.unitId, 0)], _reports);
        Assert.Equal(UnitState.IDLE, _game.Hero.state);
    }
}
