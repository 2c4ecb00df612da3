using System.Numerics;
using GameLogic.Burst;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What monsters leave behind when they burst, and that nothing of it outlives the fight.</summary>
public sealed class BurstTests : IDisposable
{
    private readonly MindGame _game = new();

    private static ExplosionManager Bursts => ExplosionManager.Ins;

    public void Dispose()
    {
        Bursts.UnLoad();
        _game.Dispose();
    }

    [Theory]
    [InlineData("Jackal_1", 8f)]
    [InlineData("King_1", 5f)]
    public void A_monster_bursts_into_its_cubes_which_vanish_in_the_end(string kind, float seconds)
    {
        Load();
        _game.Host.Run(8f);
        Assert.Equal(0, Cubes());
        Monster monster = _game.Add(kind, 5f);
        ExplosionSerializer serializer = monster.GetComponent<ExplosionSerializer>()!;
        int cubes = serializer.uvInfos.Sum(static group => group.vertices.Length);
        Assert.NotEqual(0, cubes);

        API.Setting.graphicQuality = GameGraphicQuality.HIGH_QUALITY;
        monster.DeadEffect("Birth", default, default, 0);
        _game.Host.Step();
        Assert.Equal(cubes, Cubes());
        Assert.Equal(serializer.uvInfos.Count, Meshes().Length);
        _game.Host.Run(seconds);
        Assert.Equal(0, Cubes());
        Assert.Empty(_game.TakeWarnings());
    }

    [Theory]
    [InlineData(1, 50)]
    [InlineData(20, 0)]
    public void The_more_monsters_burst_the_sooner_the_fight_is_seen_again(int monsters, int leastCrumbs)
    {
        Load();
        _game.Host.Run(8f);
        Monster monster = _game.Add("Jackal_1", 5f);
        API.Setting.graphicQuality = GameGraphicQuality.HIGH_QUALITY;
        for (int i = 0; i < monsters; i++)
        {
            monster.DeadEffect("Birth", default, default, 0);
        }
        _game.Host.Run(0.6f);
        float[] sizes = [.. Shown().SelectMany(static renderer => renderer.Instances).Select(static instance => new Vector3(instance.World.M11, instance.World.M12, instance.World.M13).Length())];
        Assert.InRange(sizes.Length, leastCrumbs, 200);
        Assert.True(sizes.Sum(static size => size * size) < 4f, "The cubes cover more than a square of two units.");
    }

    [Theory]
    [InlineData("Jackal_1", GameGraphicQuality.HIGH_QUALITY, "Burst")]
    [InlineData("Jackal_1", GameGraphicQuality.LOW_QUALITY, "Burst")]
    [InlineData("King_1", GameGraphicQuality.HIGH_QUALITY, "Explosion")]
    public void Bursts_are_heard(string kind, int quality, string sound)
    {
        Load();
        PanelGame.Listen();
        API.Setting.graphicQuality = quality;
        _game.Add(kind, 5f).DeadEffect("Birth", default, default, 0);
        _game.Host.Run(0.2f);
        Assert.Equal(sound, PanelGame.Effect);
    }

    [Fact]
    public void What_is_missing_costs_a_warning_and_only_its_own_burst()
    {
        Bursts.CreateWorld();
        Bursts.Load(Template("ExplosionGold"), null, Template("ExplosionBossCube"), Resources.Load<Material>("materials/ExplosionCubeMat"));
        Assert.Equal(["Warning: ExplosionManager::Load cube prefab is null."], _game.TakeWarnings());
        _game.Host.Run(8f);
        ExplosionSerializer serializer = _game.Add("Jackal_1", 5f).GetComponent<ExplosionSerializer>()!;
        _game.TakeWarnings();

        Bursts.Explosion(serializer, default, default, default, 4f);
        _game.Host.Step();
        Assert.Equal(["Warning: ExplosionManager::Exploseion failed. "], _game.TakeWarnings());
        Assert.Equal(0, Cubes());
        Bursts.ExplosionBoss(serializer, default, default, default);
        _game.Host.Step();
        Assert.NotEqual(0, Cubes());
    }

    [Fact]
    public void Neither_cubes_nor_meshes_stay_when_a_fight_ends()
    {
        Load();
        _game.Host.Step();
        Mesh[] meshes = Meshes();
        Assert.NotEmpty(meshes);
        Bursts.UnLoad();
        Bursts.UnLoad();
        _game.Host.Step();
        Assert.All(meshes, static mesh => Assert.True(mesh.IsDestroyed));
        Assert.Equal(0, Cubes());
        Assert.Empty(_game.TakeWarnings());
    }

    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(1f / 60f)]
    [InlineData(1f / 144f)]
    public void All_cubes_of_a_boss_come_down_again_before_they_go(float frame)
    {
        Load();
        _game.Host.Run(8f);
        Monster boss = _game.Add("King_1", 5f);
        int cubes = boss.GetComponent<ExplosionSerializer>()!.uvInfos.Sum(static group => group.vertices.Length);
        API.Setting.graphicQuality = GameGraphicQuality.HIGH_QUALITY;
        boss.DeadEffect("Birth", default, default, 0);
        // They are let go after a second and land after another 0.3 s at the earliest.
        Run(1.3f, frame);
        Assert.Equal(cubes, Cubes());
        // The highest flyers are up for some time.
        Run(3.7f, frame);
        Assert.Equal(0, Cubes());
    }

    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(1f / 120f)]
    public void Gold_comes_to_the_hero_as_fast_at_any_frame_rate_and_then_goes(float frame)
    {
        Load();
        _game.Host.Run(8f);
        ExplosionSerializer serializer = _game.Add("Jackal_1", 5f).GetComponent<ExplosionSerializer>()!;
        Bursts.ShowGold(serializer, new Vector3(0f, 0f, 60f), default, new Vector3(0f, 0f, 60f), 0f, 4);
        Run(2.9f, frame);
        Assert.All(Places(), static place => Assert.InRange(place.Z, 57f, 63f));
        // About 30 units in the first second, and some more.
        Run(0.6f, frame);
        Assert.All(Places(), static place => Assert.InRange(place.Z, 36f, 50f));
        Run(1f, frame);
        Assert.All(Places(), static place => Assert.InRange(place.Z, -3f, 3f));
        Assert.Equal(4, Cubes());
        Run(1f, frame);
        Assert.Equal(0, Cubes());

        static Vector3[] Places() => [.. Shown().SelectMany(static renderer => renderer.Instances).Select(static instance => instance.World.Translation)];
    }

    private void Run(float seconds, float frame)
    {
        for (float time = 0f; time < seconds; time += frame)
        {
            _game.Host.Step(frame);
        }
    }

    private static void Load()
    {
        Bursts.CreateWorld();
        Bursts.Load(Template("ExplosionGold"), Template("ExplosionCube"), Template("ExplosionBossCube"), Resources.Load<Material>("materials/ExplosionCubeMat"));
    }

    private static SceneObject? Template(string name) => Resources.Load<SceneObject>("bursts/" + name);

    private static IEnumerable<InstancedRenderer> Shown() => SceneObject.FindComponents<InstancedRenderer>().Where(static renderer => renderer.SceneObject.Name == "Explosion World" && renderer.Instances.Count > 0);

    private static int Cubes() => Shown().Sum(static renderer => renderer.Instances.Count);

    private static Mesh[] Meshes() => [.. Shown().Select(static renderer => renderer.Mesh!).Distinct()];
}
