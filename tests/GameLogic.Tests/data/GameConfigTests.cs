using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class GameConfigTests
{
    [Fact]
    public void Values_replace_those_with_which_the_game_begins()
    {
        using TableGame game = new(("GameConfig", "name,value\nbagItemMax,150\nHitParm1,high\nshootSpline_randomDis,near\nmanualScenePos,\"1,0,-2\"\ndrop_Curve,0:0 1:1\nbagItemMax,3\nspeed,1\n"));
        Assert.Null(API.Config);
        ConfigManager.Ins.Load();
        game.Host.Step();
        GameConfig config = API.Config!;
        Assert.Equal((150, 2f, new Vector2(0.5f, 0.8f), new Vector3(1, 0, -2), "SItemMonsterDefault"), (config.bagItemMax, config.HitParm1, config.shootSpline_randomDis, config.manualScenePos, config.equip_default_skill));
        Assert.Equal(0.5f, config.drop_Curve!.Evaluate(0.5f), 3);
        string[] log = game.Log.Take();
        Assert.Equal(
            [
                "Error: Config/Xml/GameConfig.csv(3): HitParm1: 'high' should be a number like 0.5.",
                "Error: Config/Xml/GameConfig.csv(4): shootSpline_randomDis: 'near' should be two numbers like 0.5,2.",
                "Error: Config/Xml/GameConfig.csv(7): there is no value 'bagItemMax', or it stands above already.",
                "Error: Config/Xml/GameConfig.csv(8): there is no value 'speed', or it stands above already.",
            ],
            log[..^1]);
        Assert.StartsWith("Error: Config/Xml/GameConfig.csv(1): these values are missing: drop_spacing, ", log[^1]);
        game.Host.Run(130f);
        Assert.True(config != null);
    }

    [Fact]
    public void Without_a_table_there_are_none()
    {
        using TableGame game = new();
        Resources.Folder = Path.GetTempPath() + "nothing";
        ConfigManager.Ins.gameConfig = new GameConfig();
        ConfigManager.Ins.Load();
        game.Host.Step();
        Assert.Null(API.Config);
    }
}
