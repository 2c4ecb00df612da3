using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class AssetHelperTests
{
    [Fact]
    public void Assets_come_by_their_short_names()
    {
        using TableGame game = new(("Assets", "iD,name,path\n1,Word,texts/Word\n2,Thing,things/Thing\n"));
        TextAsset word = new("hello");
        Resources.Give("texts/Word", word);
        Assert.Equal("texts/Word", API.Asset.GetPath("Word"));
        Assert.Same(word, API.Asset.LoadAsset("Word"));
        Assert.Same(word, API.Asset.LoadAsset<TextAsset>("Word"));
        EngineObject? arrived = null;
        API.Asset.LoadAssetAsync("Word", false, (asset, _, _) => arrived = asset);
        game.Host.Step();
        Assert.Same(word, arrived);
        API.Asset.UnloadAsset("texts/Word");

        SceneObject thing = new("thing");
        Assert.Equal(new Vector3(1, 2, 3), API.Asset.Instantiate(thing, new Vector3(1, 2, 3), Quaternion.Identity)!.Transform.Position);
        game.Log.Take();
        Assert.Null(API.Asset.Instantiate(null!, Vector3.Zero, Quaternion.Identity));
        Assert.StartsWith("Warning: AssetHelper::Instantiate = ", Assert.Single(game.Log.Take()));
    }

    [Fact]
    public void Names_that_nobody_knows_are_logged_and_nobody_is_called_back()
    {
        using TableGame game = new();
        AssetHelper assets = API.Asset;
        game.Log.Take();
        Assert.Equal("", assets.GetPath("X"));
        Assert.Null(assets.LoadAsset("X"));
        Assert.Null(assets.LoadAsset<Texture>("X"));
        Assert.Null(assets.LoadAllSpriteAsset("X"));
        Assert.Null(assets.LoadAllAsset<Texture>("X"));
        assets.LoadAssetAsync("X", false, (_, _, _) => Assert.Fail("There is nothing to call back with."));
        assets.LoadAssetAsync<Texture>("X", false, (_, _, _) => Assert.Fail("There is nothing to call back with."));
        Assert.Null(assets.LoadAssetAsyncProgress("X", (_, _, _) => Assert.Fail("There is nothing to call back with."), null, out _));
        game.Host.Step();
        Assert.Equal(
            ((string[])["LoadAsset", "LoadAsset", "LoadAsset<T>", "LoadAllSpriteAsset", "LoadAllAsset", "LoadAssetAsync", "LoadAssetAsync<T>", "LoadAssetAsync<T>"]).Select(name => $"Error: AssetHelper::{name} not found , assetId = X"),
            game.Log.Take());
    }
}
