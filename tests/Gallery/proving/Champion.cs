using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>
/// The hero. A touch on the floor sends him there, a touch on a raider lets him leap at it, and whoever comes near him feels his sword.
/// </summary>
internal sealed class Champion : Fighter
{
    private const string Tree = """
        <Tree>
          <Variables>
            <SharedFighter name="Chosen"/>
            <SharedFighter name="Near"/>
            <SharedVector3 name="Place"/>
            <SharedBool name="Walks"/>
          </Variables>
          <Repeat>
            <Selector>
              <Sequence abort="true">
                <Stands target="$Chosen"/>
                <Approach target="$Chosen" reach="7"/>
                <Blow target="$Chosen" clip="whirl" moment="0.62" rush="30" radius="2.2" damage="9" effect="effects/skills/Slash" sound="sounds/fight/Slash"/>
              </Sequence>
              <Sequence abort="true">
                <IsOn flag="$Walks"/>
                <Walk place="$Place" walks="$Walks"/>
              </Sequence>
              <Sequence>
                <SeesFoe target="$Near" distance="2.6"/>
                <Blow target="$Near" clip="slash" moment="0.5" rush="6" radius="1.5" damage="1" effect="effects/skills/Slash" sound="sounds/fight/Swing"/>
              </Sequence>
            </Selector>
          </Repeat>
        </Tree>
        """;

    private static readonly int s_floor = Layers.Mask("Tile");

    private SharedFighter _chosen = null!;
    private SharedVector3 _place = null!;
    private SharedBool _walks = null!;
    private Flare? _marker;

    public override int Foes { get; } = Layers.Mask("Monster");

    protected override Color Pain { get; } = Color.Hex("#FF5A3C90");

    public override void Instance()
    {
        base.Instance();
        Health = int.MaxValue;
        Mind.Asset = TreeAsset.Read("Champion", Tree);
        _chosen = (SharedFighter)Mind.GetVariable("Chosen")!;
        _place = (SharedVector3)Mind.GetVariable("Place")!;
        _walks = (SharedBool)Mind.GetVariable("Walks")!;
    }

    public override void Hurt(int damage, Vector3 from)
    {
        base.Hurt(damage, from);
        Eye.Ins.Shake(0.35f);
    }

    protected override void Update()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            Ray look = Camera.Main!.ScreenRay(touch.Position);
            if (Physics.Ray(look.Origin, look.Direction, 200f, Foes, out RayHit hit))
            {
                (_chosen.Value, _walks.Value) = (hit.SceneObject.GetComponent<Fighter>(), false);
            }
            else if (Physics.Ray(look.Origin, look.Direction, 200f, s_floor, out hit) && Navigation.Nearest(hit.Point, 2f, out Vector3 place))
            {
                (_chosen.Value, _walks.Value, _place.Value) = (null, true, place);
                Mark(Flare.Show("effects/hero/QuestZoneBlue", place).Stay());
            }
        }
        if (!_walks.Value)
        {
            Mark(null);
        }
    }

    private void Mark(Flare? marker)
    {
        if (_marker != null)
        {
            _marker.End();
        }
        _marker = marker;
    }
}
