using System.Numerics;
using Velmora.BasicLib.Pool;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>
/// A small fight with nothing of the game in it but its figures: the place to see the engine's figures, minds, floors,
/// questions and bursts at work together. <c>./test gallery play</c> opens it in a window.
/// </summary>
internal sealed class ProvingGround : Component
{
    private const string Surroundings = """
        <Object>
          <AudioSource clip="sounds/music/Fight" loop="true"/>
          <Object name="Isle1" position="8.4,-1.9,2.6" rotation="24"><Sway way="0,0.3,0" turn="1,0,1.4" seconds="9"/><Room5/><Crag name="Crag" position="0"/><Stump name="Stump" position="0.6,0,0.8"/></Object>
          <Object name="Isle2" position="-9.6,-2.6,-1.4" rotation="52"><Sway way="0,0.4,0" turn="1.2,0,1" seconds="11" phase="0.5"/><Room2/><Crag name="Crag" position="0"/><Lotus name="Lotus" position="0"/></Object>
          <Object name="Isle3" position="-17.5,-2.2,9" rotation="70"><Sway way="0,0.4,0" turn="1,0,1" seconds="10" phase="0.7"/><Room6/><Crag name="Crag" position="0"/><Stump name="Stump" position="0"/></Object>
          <Object name="Isle4" position="2.6,-3.2,-8" rotation="12"><Sway way="0,0.3,0" turn="1.4,0,0.8" seconds="12" phase="0.3"/><Room4/><Crag name="Crag" position="0"/></Object>
          <Particles name="Motes" position="0,-1,16" rotation="-90,0,0" loops="true" rate="22" life="5,8" speed="0.2,0.7" cone="90" radius="0,22" size="0.08,0.2" colors="#FFE9C000;#FFEBC4A0;#FFE9C000" material="materials/effects/Halo"/>
        </Object>
        """;

    private readonly List<Raider> _raiders = [];
    private float _nextRaid;

    /// <summary>How many raiders there are at a time.</summary>
    public int Most { get; set; } = 12;

    public IReadOnlyList<Raider> Raiders => _raiders;

    public Champion Champion { get; private set; } = null!;

    public static ProvingGround Open()
    {
        Theatre.Build(0, figures: 0);
        Theatre.LayWalk();
        SceneObject.Instantiate(Importers.Template("Surroundings", Surroundings));
        Camera.Main!.SceneObject.AddComponent<Eye>();
        return new SceneObject("ground", typeof(NavigationSurface)).AddComponent<ProvingGround>();
    }

    protected override void Start()
    {
        Champion = PoolMgr.Ins.Get<Champion>("units/Role")!;
        Champion.Transform.SetPlace(Vector3.Zero, Quaternion.Identity);
        Eye.Ins.Target = Champion;
    }

    protected override void Update()
    {
        // Beaten ones may be taken from the pool again, so they go from the list first.
        _raiders.RemoveAll(static raider => raider.invalid);
        if (_raiders.Count < Most && Time.Now > _nextRaid)
        {
            _nextRaid = Time.Now + 0.25f;
            Add();
        }
    }

    private void Add()
    {
        Vector3 aside = Maths.RotateAboutUp(new Vector3(0f, 0f, Chance.Range(5f, 11f)), Chance.Range(0f, 360f));
        if (Navigation.Nearest(Champion.Transform.Position + aside, 4f, out Vector3 place))
        {
            Raider raider = PoolMgr.Ins.Get<Raider>("units/monsters/" + Raider.Kinds[Chance.Range(0, Raider.Kinds.Length)])!;
            raider.Agent.Warp(place);
            Flare.Show("effects/world/Birth", place);
            _raiders.Add(raider);
        }
    }
}
