using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class LookTests : IDisposable
{
    private readonly TableGame _game = new();
    private readonly LevelLooks _looks;

    public LookTests()
    {
        TableGame.Give<GameLevelConfigInfo>("GameLevelConfig", "levelID,mapType,bossConfigID",
            "1001,1,", "1002,1,Cobra_1", "1003,1,", "1004,1,King_2", "1005,1,", "2001,2,King_1");
        Resources.Give("models/floor/Sand", new Mesh([], []));
        Resources.Give("models/floor/Brick", new Mesh([], []));
        Resources.Give("tiles/Room", Importers.Template("Room", """<PavingRenderer meshes="models/floor/Sand"/>"""));
        Resources.Give("tiles/Start", Importers.Template("Start", """<Object><PavingRenderer name="Room" meshes="models/floor/Sand"/></Object>"""));
        new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        _looks = SceneObject.Instantiate(Importers.Template("Looks", """
            <LevelLooks>
              <LevelLook name="Dusk" boss="Cobra"><Atmosphere fog="#0E2A33"/><Light/></LevelLook>
              <LevelLook name="Tombs" boss="King" active="false"><Atmosphere fog="#803020"/><Light/><Paving tile="Room" meshes="models/floor/Brick"/></LevelLook>
              <LevelLook name="Night" levels="1003" active="false"><Atmosphere fog="#000010"/><Light/></LevelLook>
            </LevelLooks>
            """)).GetComponent<LevelLooks>()!;
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(FightMapType.NormalScene, 1001, "Dusk", "#0E2A33")]
    [InlineData(FightMapType.NormalScene, 1002, "Dusk", "#0E2A33")]
    [InlineData(FightMapType.NormalScene, 1003, "Night", "#000010")]
    [InlineData(FightMapType.NormalScene, 1004, "Tombs", "#803020")]
    [InlineData(FightMapType.LowEquipScene, 2001, "Tombs", "#803020")]
    // Nobody waits at its end.
    [InlineData(FightMapType.NormalScene, 1005, "Dusk", "#0E2A33")]
    public void A_level_looks_like_the_region_of_its_boss_unless_it_has_a_look_of_its_own(FightMapType type, int level, string look, string fog)
    {
        _looks.Show(FightMapType.NormalScene, 1004);
        // As behind the loading screen.
        API.Camera.SetMainActive(false);
        _looks.Show(type, level);
        Assert.Equal(look, Assert.Single(SceneObject.FindComponents<LevelLook>()).Name);
        Assert.Equal(Color.Hex(fog), API.Camera.mainCamera!.Background);
        Assert.Single(SceneObject.FindComponents<Light>());
    }

    [Theory]
    [InlineData("tiles/Room")]
    [InlineData("tiles/Start")]
    public void Floor_squares_take_the_present_look_each_time_they_are_borrowed(string tile)
    {
        foreach ((int level, string stone) in ((int, string)[])[(1001, "Sand"), (1004, "Brick"), (1001, "Sand")])
        {
            _looks.Show(FightMapType.NormalScene, level);
            TileObjWarp square = API.Pool.Get<TileObjWarp>(tile)!;
            Assert.Same(Resources.Load<Mesh>("models/floor/" + stone), Assert.Single(square.GetComponentInChildren<PavingRenderer>()!.Meshes));
            API.Pool.Recycle(square);
        }
    }

    [Fact]
    public void A_new_look_keeps_to_what_the_player_has_set()
    {
        API.Setting.sceneShadows = false;
        _looks.Show(FightMapType.NormalScene, 1004);
        Assert.False(Assert.Single(SceneObject.FindComponents<Light>()).HasShadows);
    }
}
