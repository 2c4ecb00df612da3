/*
 * Checks the searches of the unit registry against small hand-placed crowds. xUnit builds a new
 * object for each test, so the host starts first, then the log, and the constructor registers the
 * searcher before the test adds its own units through the Add helper. The tests then question the
 * shared UnitManager.Ins and compare ids, distances and counts. Disposing the host ends each test.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>Whom the registry finds. The searcher is a partner at the world's middle who looks along z.</summary>
public sealed class SearchTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly LibraryLog _log = new();
    private readonly Partner _searcher;

    public SearchTests() => _searcher = Add<Partner>("P", 0f, 0f);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_nearest_one_counts_by_its_border_and_the_first_of_several()
    {
        // Both monsters are 3 away by their borders: 5 - 2 for the large one and 3.5 - 0.5 for the
        // small one. The tie goes to the one added first, and a reach of exactly 3 still counts
        // while 2.99 does not.
        Monster large = Add<Monster>("large", 0f, 5f, radius: 2f);
        Add<Monster>("small", 0f, -3.5f, radius: 0.5f);
        float distance = float.MaxValue;
        Assert.True(UnitManager.Ins.GetNearstEnemy(_searcher.Transform, 3f, out Monster? found, out float reach));
        Assert.Equal((large, 3f), (found, reach));
        Assert.False(UnitManager.Ins.GetNearstEnemy(_searcher.Transform, 2.99f, out found, out _));

        large.BeAttackFly(true);
        // A flying unit is passed over here, though GetNearstEnemy still finds it. The distance
        // goes in as the one to beat and comes back as 3, so the same question asked again fails,
        // because nobody is strictly nearer.
        Assert.True(UnitManager.Ins.GetNearstEnemyWithoutBeAttack(_searcher, _searcher.Transform, 3f, out DynamicUnit? other, ref distance));
        Assert.Equal("small", other.unitId);
        Assert.False(UnitManager.Ins.GetNearstEnemyWithoutBeAttack(_searcher, _searcher.Transform, 3f, out other, ref distance), "no nearer one");
        Assert.True(UnitManager.Ins.GetNearstEnemy(_searcher.Transform, 3f, out found, out _) && found == large);
        large.isDead = true;
        Assert.True(UnitManager.Ins.GetNearstEnemy(_searcher.Transform, 3f, out found, out _) && found != large);
        Assert.True(UnitManager.Ins.GetMonsterAttackTargetNearest(large.Transform, 5f, out Unit? target) && target == _searcher);
        Assert.False(UnitManager.Ins.GetNearstEnemyWithoutBeAttack(null, large.Transform, 9f, out _, ref distance));
        Assert.Contains("Warning: UnitManager::GetNearstEnemyWithoutBeAttack Unrecognized type", _log.Take());
    }

    [Theory]
    [InlineData(AttackType.SECTOR, "ahead edge")]
    [InlineData(AttackType.CIRCLE, "ahead edge")]
    [InlineData(AttackType.POINT, "flying")]
    [InlineData(AttackType.RECTANGLE, "ahead behind")]
    [InlineData((AttackType)4, "")]
    public void Blows_find_whom_their_range_touches(AttackType type, string expected)
    {
        Add<Monster>("ahead", 0f, 2f);
        Add<Monster>("behind", 0f, -1.5f);
        Add<Monster>("edge", 0f, 4.15f);
        Add<Monster>("far", 0f, 4.25f);
        Add<Monster>("flying", 0f, 1f).BeAttackFly(true);
        Add<Partner>("friend", 0f, 1f);
        // A ring's sector, or a rectangle of width 1 and length 4 of which half lies behind.
        HitRangeCylinder range = new() { attackType = type, iMinRadius = type == AttackType.RECTANGLE ? 1f : 0f, iMaxRadius = 4f, iAngle = 90, distance = 4f };
        // The border lies between 4.15 and 4.25 although the range is 4, as the target's own girth
        // counts a little. CIRCLE keeps the 90 degrees too, so it leaves out the one behind. Only
        // POINT takes the flying monster, the partner is not hit, and an unknown type finds
        // nobody.
        List<DynamicUnit> hit = [];
        UnitManager.Ins.GetHitUnitsOnlyBeAttack(_searcher, range, ref hit);
        Assert.Equal(expected, string.Join(' ', hit.Select(static unit => unit.unitId)));
    }

    [Theory]
    [InlineData("", "1 6")]
    [InlineData("five", "6 5")]
    [InlineData("", "9")]
    public void The_hero_leaps_only_when_nobody_is_in_reach(string expected, string distances)
    {
        foreach (string distance in distances.Split(' '))
        {
            Add<Monster>(distance == "5" ? "five" : distance, float.Parse(distance), 0f);
        }
        // A monster at 1 lies within the reach of 2 and forbids the leap, one at 9 is beyond 8,
        // and of 6 and 5 the nearer is chosen, whatever the order of adding.
        Assert.Equal(expected != "", UnitManager.Ins.GetTeleportTarget(Vector3.Zero, 2f, 8f, out Monster? target));
        Assert.True(expected == "" || target!.unitId == expected);
    }

    [Fact]
    public void The_weakest_friend_is_healed_and_a_room_counts_its_own_monsters()
    {
        Add<Partner>("weak", 2f, 0f).unitProp.hpValue = 5;
        Add<Partner>("weaker but far", 20f, 0f).unitProp.hpValue = 1;
        // With 9 the searcher stays above the 5 of the weak one, so the answer does not depend on
        // whether he counts himself.
        _searcher.unitProp.hpValue = 9;
        Assert.True(UnitManager.Ins.GetFrendlyLowestHp(_searcher, 5f, out DynamicUnit? friend) && friend.unitId == "weak");

        for (int room = 0; room < 4; room++)
        {
            ((MonsterProp)Add<Monster>($"room{room}", room, 9f).unitProp).gateIndex = room / 2;
        }
        Assert.Equal((2, 2, 0), (UnitManager.Ins.CheckGateSurplusCount(0), UnitManager.Ins.CheckGateSurplusCount(1), UnitManager.Ins.CheckGateSurplusCount(2)));
        ((DynamicUnit)UnitManager.Ins.GetUnitById("room0")!).isDead = true;
        Assert.Equal(1, UnitManager.Ins.CheckGateSurplusCount(0));
    }

    /// <summary>
    /// The radius shifts the border that the nearest searches measure to. Monsters get a
    /// MonsterProp, which the gate test casts to, and other types a PartnerProp. The id must be set
    /// by Init before the unit is registered.
    /// </summary>
    private static T Add<T>(string id, float x, float z, float radius = 0f) where T : DynamicUnit
    {
        SceneObject body = new(id);
        body.Transform.Position = new Vector3(x, 0f, z);
        body.AddComponent<NavigationAgent>().Radius = radius;
        T unit = body.AddComponent<T>();
        unit.Init(typeof(T) == typeof(Monster) ? new MonsterProp { uniqueId = id } : new PartnerProp { uniqueId = id }, new DynamicProp(), new UsedSkillGroup());
        UnitManager.Ins.Add(unit);
        return unit;
    }
}
