using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>A monster that digs itself out of the sand, hunts the champion and, once beaten, bursts into its cubes.</summary>
internal sealed class Raider : Fighter
{
    /// <summary>How each kind fights: from how far, how many blows it takes, and its attack.</summary>
    private static readonly Dictionary<string, (float Reach, int Health, string Attack)> s_kinds = new()
    {
        ["Jackal"] = (2f, 2, """<Blow target="$Foe" clip="thrust" moment="0.46" rush="5" effect="effects/skills/Sting" sound="sounds/fight/Swing"/>"""),
        ["Beetle"] = (2.4f, 3, """<Blow target="$Foe" clip="ram" moment="0.5" rush="9" effect="effects/skills/Bite" sound="sounds/fight/Bite"/>"""),
        ["Scorpion"] = (2.2f, 2, """<Blow target="$Foe" clip="sting" moment="0.5" effect="effects/skills/Sting" sound="sounds/fight/Swing"/>"""),
        ["Brute"] = (2.2f, 5, """<Blow target="$Foe" clip="slam" moment="0.52" radius="1.8" effect="effects/skills/Smash" sound="sounds/fight/Smash"/>"""),
        ["Imp"] = (9f, 1, """<Shoot target="$Foe" clip="spit" moment="0.53" effect="effects/skills/StaffShot" hit="effects/hits/HitChaos" sound="sounds/fight/ChaosCast"/>"""),
        ["SunDisc"] = (10f, 2, """<Shoot target="$Foe" clip="flare" moment="0.5" effect="effects/skills/EmberShot" hit="effects/hits/HitFire" sound="sounds/fight/FireCast"/>"""),
    };

    private SharedFighter _foe = null!;

    public static string[] Kinds { get; } = [.. s_kinds.Keys];

    public override int Foes { get; } = Layers.Mask("Player");

    protected override Color Pain { get; } = Color.Hex("#FFF4E0C0");

    public override void Instance()
    {
        base.Instance();
        (float reach, _, string attack) = s_kinds[Name];
        Mind.Asset = TreeAsset.Read(Name, $"""
            <Tree>
              <Variables><SharedFighter name="Foe"/></Variables>
              <Selector>
                <Sequence abort="true"><IsBeaten/><Burst/></Sequence>
                <Sequence>
                  <Play clip="birth"/>
                  <Repeat>
                    <Sequence>
                      <SeesFoe target="$Foe" distance="40"/>
                      <Approach target="$Foe" reach="{reach}"/>
                      {attack}
                      <Rest seconds="0.6,1.6"/>
                    </Sequence>
                  </Repeat>
                </Sequence>
              </Selector>
            </Tree>
            """);
        _foe = (SharedFighter)Mind.GetVariable("Foe")!;
    }

    public override void Allocate()
    {
        Health = s_kinds[Name].Health;
        base.Allocate();
    }

    public override void Hurt(int damage, Vector3 from)
    {
        base.Hurt(damage, from);
        Body.Play("hit");
    }

    /// <summary>Leaves cubes, coins and now and then a prize where it stood.</summary>
    public void Burst()
    {
        Vector3 place = Transform.Position;
        Rubble.Ins.Burst(GetComponent<FigureRenderer>()!.Model!, place, Transform.Euler.Y);
        Rubble.Ins.Spill(s_kinds[Name].Health + 1, Heart, _foe.Value!);
        Sounds.Ins.Play("sounds/fight/Burst", place);
        Eye.Ins.Shake(0.4f);
        Eye.Ins.Freeze(0.05f);
        if (Chance.Range(0, 5) == 0)
        {
            Prize.Drop(place);
        }
    }
}
