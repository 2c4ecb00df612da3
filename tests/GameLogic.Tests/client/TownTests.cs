using System.Numerics;
using System.Xml.Linq;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>
/// What must hold for the town however it is rebuilt: the camera sees the hero wherever he can go, and nothing but town around him;
/// he gets to whomever the player taps on, and nothing stops him on the way.
/// </summary>
public sealed class TownTests : IDisposable
{
    private const float Waist = 1f, Head = 1.8f;

    /// <summary>How far from his goal the hero may stop.</summary>
    private const float Stop = 0.5f;

    private readonly HeadlessHost _host = new();
    private readonly List<(Vector3 Center, float Radius, Vector3[] Corners)> _bodies = [];
    private readonly Camera _camera;

    public TownTests()
    {
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        Scene.LoadAsync("Resources/Scenes/MainCity");
        _host.Run(0.5f);
        _camera = Camera.Main!;
        foreach (MeshRenderer body in SceneObject.FindComponents<MeshRenderer>().Where(static body => body.Material is { IsSeeThrough: false } && body.Mesh != null))
        {
            Vector3[] corners = [.. body.Mesh!.Vertices.Select(corner => body.Transform.ToWorld(corner.Position))];
            Vector3 center = corners.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner) / corners.Length;
            _bodies.Add((center, corners.Max(corner => Vector3.Distance(corner, center)), [.. body.Mesh.Indices.Select(index => corners[index])]));
        }
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_hero_is_never_hidden()
    {
        List<Vector3> hidden = [];
        foreach (Vector3 place in Places(0.5f))
        {
            CameraController.Ins.ForcePosition(place);
            Vector3 eye = _camera.Transform.Position;
            if (Meets(eye, place + Vector3.UnitY * Waist) || Meets(eye, place + Vector3.UnitY * Head))
            {
                hidden.Add(place);
            }
        }
        Assert.Empty(hidden);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(90f)]
    [InlineData(180f)]
    [InlineData(270f)]
    public void No_edge_of_the_world_shows(float turn)
    {
        CameraController camera = CameraController.Ins;
        camera.StartSetAngle();
        camera.SetAngle(camera.angle with { Y = turn });
        List<Vector3> open = [];
        foreach (Vector3 place in Places(3f))
        {
            camera.ForcePosition(place);
            for (int i = 0; i < 9; i++)
            {
                Ray look = _camera.ScreenRay(Screen.Size * new Vector2(i % 3, i / 3) / 2f);
                if (!Meets(look.Origin, look.At(80f)))
                {
                    open.Add(place);
                    break;
                }
            }
        }
        Assert.Empty(open);
    }

    [Fact]
    public void Who_comes_home_is_near_a_portal_but_not_in_it()
    {
        GameConfig config = API.Config!;
        Vector3[] portals = [.. SceneObject.FindComponents<BehaviorTree>().Where(IsGate).Select(static tree => tree.Transform.Position)];
        Assert.Equal(6, portals.Length);
        foreach (Vector3 home in (Vector3[])[config.normalScenePos, config.lowEquipScenePos, config.highEquipScenePos, config.lowSkillScenePos, config.highSkillScenePos, config.manualScenePos])
        {
            Assert.True(Navigation.Nearest(home, 0.1f, out _));
            Assert.InRange(portals.Min(portal => Vector3.Distance(portal, home)), 3f, 6f);
        }
        Assert.True(Navigation.Nearest(config.defalutScenePos, 0.1f, out _));
    }

    [Fact]
    public void A_tap_on_whomever_one_sees_leads_to_him()
    {
        Dictionary<string, (int Seen, int Reached)> taps = [];
        foreach (Vector3 hero in Places(3f))
        {
            CameraController.Ins.ForcePosition(hero);
            foreach ((BehaviorTree host, float reach) in Hosts())
            {
                MeshVertex[] body = host.GetComponent<MeshRenderer>()!.Mesh!.Vertices;
                for (int i = 0; i < body.Length; i += body.Length / 20)
                {
                    if (IsSeen(host.Transform.ToWorld(body[i].Position), out Vector2 pixel))
                    {
                        bool isReached = Tap(pixel, hero) is { } end && Vector3.Distance(end, host.Transform.Position) < reach - Stop;
                        (int seen, int reached) = taps.GetValueOrDefault(host.Name);
                        taps[host.Name] = (seen + 1, reached + (isReached ? 1 : 0));
                    }
                }
            }
        }
        Assert.Equal(10, taps.Count);
        // Only an edge here and there stands out.
        Assert.All(taps, static host => Assert.True(host.Value.Seen > 20 && host.Value.Reached >= 0.9f * host.Value.Seen, $"{host}"));
    }

    [Fact]
    public void A_tap_beside_the_floor_leads_near_it_and_into_no_gate()
    {
        Vector3[] goals = [.. Places(1f, beside: 2f)];
        (BehaviorTree Host, float Reach)[] gates = [.. Hosts().Where(static host => IsGate(host.Host))];
        int seen = 0, lost = 0, misled = 0;
        foreach (Vector3 hero in Places(3f))
        {
            CameraController.Ins.ForcePosition(hero);
            foreach (Vector3 goal in goals)
            {
                if (IsSeen(goal, out Vector2 pixel))
                {
                    seen++;
                    if (Tap(pixel, hero) is not { } end || Vector3.Distance(end, goal) > 4f)
                    {
                        lost++;
                    }
                    else if (Array.Exists(gates, gate => Vector3.Distance(end, gate.Host.Transform.Position) < gate.Reach && Vector3.Distance(goal, gate.Host.Transform.Position) > gate.Reach + 0.3f))
                    {
                        misled++;
                    }
                }
            }
        }
        // At a gate's edge some mean the gate, and beside the royal ones a few lead there.
        Assert.True(seen > 2000 && lost < 0.006f * seen && misled < 0.002f * seen, $"{lost} lost and {misled} misled of {seen} taps");
    }

    [Fact]
    public void No_gate_stops_those_who_pass_it()
    {
        (BehaviorTree Host, float Reach)[] hosts = [.. Hosts()];
        NavigationPath way = new();
        List<string> stops = [];
        foreach ((BehaviorTree from, _) in hosts)
        {
            foreach ((BehaviorTree to, _) in hosts)
            {
                Assert.True(Navigation.FindPath(from.Transform.Position, to.Transform.Position, way));
                stops.AddRange(hosts
                    .Where(gate => gate.Host != from && gate.Host != to && IsGate(gate.Host))
                    .Where(gate => way.Corners.Zip(way.Corners.Skip(1)).Any(leg => Distance(gate.Host.Transform.Position, leg.First, leg.Second) < gate.Reach + 0.1f))
                    .Select(gate => $"{gate.Host.Name} on the way from {from.Name} to {to.Name}"));
            }
        }
        Assert.Empty(stops);

        static float Distance(Vector3 place, Vector3 from, Vector3 to)
        {
            Vector3 leg = to - from;
            float share = leg == Vector3.Zero ? 0f : Math.Clamp(Vector3.Dot(place - from, leg) / leg.LengthSquared(), 0f, 1f);
            return Vector3.Distance(place, from + leg * share);
        }
    }

    /// <summary>Whether a point of the world is in the picture, and nothing before it.</summary>
    private bool IsSeen(Vector3 point, out Vector2 pixel)
    {
        Vector3 seen = _camera.WorldToScreen(point);
        pixel = new Vector2(seen.X, seen.Y);
        return seen.Z > 0f && Screen.SafeArea.Contains(pixel) && !Meets(_camera.Transform.Position, Vector3.Lerp(point, _camera.Transform.Position, 0.01f));
    }

    /// <summary>Where a tap on this pixel leads a hero who stands there; null when it leads nowhere.</summary>
    private Vector3? Tap(Vector2 pixel, Vector3 hero)
    {
        Ray look = _camera.ScreenRay(pixel);
        NavigationPath way = new();
        return Physics.Ray(look.Origin, look.Direction, 200f, 1 << Layers.Tile, out RayHit hit) && Navigation.FindPath(hero, hit.Point, way) ? way.Corners[^1] : null;
    }

    private static bool IsGate(BehaviorTree tree) => tree.Name.EndsWith("Portal", StringComparison.Ordinal);

    /// <summary>The people and gates to whom one can go, each with the distance from which he notices the hero.</summary>
    private static IEnumerable<(BehaviorTree Host, float Reach)> Hosts()
    {
        foreach (BehaviorTree host in SceneObject.FindComponents<BehaviorTree>())
        {
            string tree = Path.Combine(Resources.Folder, "trees", "town", host.Name + ".tree");
            if (File.Exists(tree))
            {
                yield return (host, (float)XElement.Load(tree).Element("CheckEnterTriggerRange")!.Attribute("distance")!);
            }
        }
    }

    /// <summary>The points of a grid that lie on the floor, or at most so far beside it.</summary>
    private static IEnumerable<Vector3> Places(float step, float beside = 0.05f)
    {
        int count = 0;
        for (float x = -30f; x <= 30f; x += step)
        {
            for (float z = -10f; z <= 50f; z += step)
            {
                Vector3 place = new(x, 0f, z);
                if (Navigation.Nearest(place, beside, out _))
                {
                    count++;
                    yield return place;
                }
            }
        }
        Assert.True(count > 20, "There is no floor.");
    }

    private bool Meets(Vector3 from, Vector3 to)
    {
        float length = Vector3.Distance(from, to);
        Vector3 way = (to - from) / length;
        foreach ((Vector3 center, float radius, Vector3[] corners) in _bodies)
        {
            float along = Math.Clamp(Vector3.Dot(center - from, way), 0f, length);
            if (Vector3.DistanceSquared(from + way * along, center) > radius * radius)
            {
                continue;
            }
            for (int i = 0; i < corners.Length; i += 3)
            {
                if (Meets(from, way, length, corners[i], corners[i + 1], corners[i + 2]))
                {
                    return true;
                }
            }
        }
        return false;
    }

    private static bool Meets(Vector3 from, Vector3 way, float length, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 first = b - a, second = c - a, across = Vector3.Cross(way, second);
        float size = Vector3.Dot(first, across);
        if (MathF.Abs(size) < 1e-6f)
        {
            return false;
        }
        Vector3 aside = from - a, turned = Vector3.Cross(aside, first);
        float u = Vector3.Dot(aside, across) / size, v = Vector3.Dot(way, turned) / size, at = Vector3.Dot(second, turned) / size;
        return u >= 0f && v >= 0f && u + v <= 1f && at > 0f && at < length;
    }
}
