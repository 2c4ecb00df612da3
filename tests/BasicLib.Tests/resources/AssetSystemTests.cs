using Xunit;

namespace Velmora.BasicLib.Tests;

public class AssetSystemTests
{
    private const string Item = "Config/Xml/Item", Bag = "Prefabs/UI/UIPanel/Bag", Sheet = "Prefabs/UI/UIAtlas/Common";

    private static int Count(string key) => BundleAssetCache.GetAsset(key)?.referenceCount ?? 0;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_kind_of_asset_comes_in_each_way_and_leaves_nothing_behind(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        AssetSystem assets = AssetSystem.Ins;
        (string Key, Type Type)[] kinds =
        [
            (Item, typeof(TextAsset)), ("Languages/English/Language/UiString", typeof(TextAsset)), ("Textures/Sky", typeof(Texture)), (Sheet, typeof(SpriteSheet)),
            (Bag, typeof(SceneObject)), ("Prefabs/UI/UIPanel/Map", typeof(SceneObject)), ("materials/Dusk", typeof(Material)), ("Shaders/ShaderVariants", typeof(ShaderVariants)),
            ("models/Chip", typeof(Model)), ("puppets/Doll", typeof(Puppet)), ("pieces/Frame", typeof(Piece)), ("sounds/Tap", typeof(AudioClip)), ("trees/Guard", typeof(TreeAsset)),
        ];
        foreach ((string key, Type type) in kinds)
        {
            Assert.Equal(hasBundles, BundleHelper.IsContainAsset(key));
            Assert.IsType(type, assets.LoadAsset(key));
            assets.UnloadAsset(key);
            Assert.False(assets.ContainsAsset(key));

            EngineObject? arrived = null;
            assets.LoadAssetAsync(key, false, (asset, _, _) => arrived = asset);
            Assert.True(depot.Host.RunUntil(() => arrived != null, 1f));
            Assert.IsType(type, arrived);
            assets.UnloadAsset(arrived);
            Assert.False(assets.ContainsAsset(key));
        }

        LoaderQueue queue = new();
        bool isComplete = false;
        queue.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ => isComplete = true);
        queue.Add<SceneLoader>("Scenes/Fight", 8f);
        Array.ForEach(kinds, kind => queue.Add<ResLoader>(kind.Key, 1f));
        queue.Start();
        Assert.True(depot.Host.RunUntil(() => isComplete, 2f));
        Assert.Equal("Key", SceneObject.Find("Sign")!.GetComponent<Image>()!.Sprite!.Name);
        foreach ((string key, Type type) in kinds)
        {
            Assert.IsType(type, queue.GetCompleteLoader(key)!.data);
            assets.UnloadAsset(key);
            Assert.False(assets.ContainsAsset(key));
        }
        Assert.Empty(Resources.Bundles);
        Assert.DoesNotContain(depot.Log.Take(), line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_late_release_takes_nothing_from_requests_that_came_after_all_were_given_up(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        AssetSystem.Ins.LoadAsset(Bag);
        AssetInfo old = BundleAssetCache.GetAsset(Bag)!;
        AssetSystem.Ins.UnloadUnusedAssets(includeResident: false);
        EngineObject? arrived = null;
        AssetSystem.Ins.LoadAssetAsync(Bag, false, (asset, _, _) => arrived = asset);
        BundleAssetCache.UnloadAsset(old);
        Assert.True(depot.Host.RunUntil(() => arrived != null, 1f));
        BundleAssetCache.UnloadAsset(old);
        Assert.Equal((1, false), (Count(Bag), arrived!.IsDestroyed));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_part_of_an_asset_comes_every_time(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        Image image = AssetSystem.Ins.LoadAsset<Image>(Bag)!;
        Assert.Same(image, AssetSystem.Ins.LoadAsset<Image>(Bag));
        Assert.Same(image.SceneObject, AssetSystem.Ins.LoadAsset(Bag));
        Assert.Null(AssetSystem.Ins.LoadAsset<Text>(Bag));
        EngineObject? part = null;
        AssetSystem.Ins.LoadAssetAsync<Image>(Bag, false, (asset, _, _) => part = asset);
        Assert.Same(image, part);
        Assert.Equal(["Gem", "Key"], AssetSystem.Ins.LoadAllSpriteAsset(Sheet)!.Select(sprite => sprite.Name));
        Assert.Equal((5, 1), (Count(Bag), Count(Sheet)));
        AssetSystem.Ins.UnloadAsset(image);
        Assert.Equal(4, Count(Bag));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Requests_for_one_asset_share_its_load_and_each_gets_its_own_payload(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        List<string> heard = [];
        for (int i = 0; i < 3; i++)
        {
            AssetSystem.Ins.LoadAssetAsync(Item, false, (asset, key, store) => heard.Add($"{store.GetInt()} {key} {((TextAsset)asset!).Text.Length}"), VarStore.CreateVarStore().AddInt(i));
        }
        Assert.Equal((0, 3), (heard.Count, Count(Item)));
        depot.Host.Step();
        Assert.Equal([$"0 {Item} 5", $"1 {Item} 5", $"2 {Item} 5"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_gives_up_hears_nothing_and_the_next_request_loads_anew(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        int early = 0, late = 0;
        AssetSystem.Ins.LoadAssetAsync(Item, false, (_, _, _) => early++);
        AssetSystem.Ins.UnloadAsset(Item);
        depot.Host.Step();
        Assert.Equal(0, early);
        Assert.Empty(Resources.Bundles);
        AssetSystem.Ins.LoadAssetAsync(Item, false, (_, _, _) => late++);
        depot.Host.Step();
        Assert.Equal((0, 1), (early, late));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_cannot_wait_may_overtake_a_load(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        EngineObject? arrived = null;
        AssetSystem.Ins.LoadAssetAsync(Item, false, (asset, _, _) => arrived = asset);
        EngineObject asset = AssetSystem.Ins.LoadAsset(Item)!;
        depot.Host.Step();
        Assert.Same(asset, arrived);
        AssetSystem.Ins.UnloadAsset(Item);
        Assert.Equal(1, Count(Item));
        AssetSystem.Ins.UnloadAsset(Item);
        Assert.False(AssetSystem.Ins.ContainsAsset(Item));
        Assert.Empty(Resources.Bundles);
    }

    [Fact]
    public void A_callback_that_fails_stops_those_behind_it_only_among_packaged_assets()
    {
        foreach (bool hasBundles in (bool[])[true, false])
        {
            using Depot depot = new(hasBundles);
            bool isHeard = false;
            AssetSystem.Ins.LoadAssetAsync(Item, false, (_, _, _) => throw new InvalidOperationException("no"));
            AssetSystem.Ins.LoadAssetAsync(Item, false, (_, _, _) => isHeard = true);
            depot.Host.Step();
            Assert.Equal(hasBundles, isHeard);
            Assert.StartsWith(hasBundles ? $"Error: Asset[{Item}]callback Error!System.InvalidOperationException: no" : "Error: CheckAssetLoaded : System.InvalidOperationException: no", depot.Log.Take()[^1]);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_missing_asset_gives_null_in_every_way(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        depot.Log.Take();
        Assert.Null(AssetSystem.Ins.LoadAsset("Nowhere"));
        Assert.Null(AssetSystem.Ins.LoadAsset<Texture>("Nowhere"));
        Assert.Null(AssetSystem.Ins.LoadAsset(""));
        Assert.Null(AssetSystem.Ins.LoadAllSpriteAsset(""));
        Assert.Equal(
            [
                "Warning: AssetSystem::LoadAsset not found ! FileName = Nowhere",
                "Warning: AssetSystem::LoadAsset<T> not found ! FileName = Nowhere",
                "Warning: LoadAsset fileName is empty!",
                "Warning: LoadAllAsset fileName is empty!",
            ],
            depot.Log.Take());
        List<EngineObject?> heard = [];
        AssetSystem.Ins.LoadAssetAsync("Nowhere", false, (asset, _, _) => heard.Add(asset));
        AssetSystem.Ins.LoadAssetAsync("", false, (asset, _, _) => heard.Add(asset));
        depot.Host.Step();
        Assert.Equal([null], heard);
        for (int i = 0; i < 4; i++)
        {
            AssetSystem.Ins.UnloadAsset("Nowhere");
        }
        Assert.Equal(0, Count("Nowhere"));
    }

    [Fact]
    public void Deferred_requests_wait_for_whoever_loads_them()
    {
        using HeadlessHost host = new();
        List<string> heard = [];
        ResourceLoadSync.Instance.Load("a", (key, asset, _, store) => heard.Add($"{key} {asset!.Name} {store!.GetInt()}"), null, VarStore.CreateVarStore().AddInt(5));
        host.Step();
        Assert.Empty(heard);
        ResourceLoadSync.SyncLoadUnit request = ResourceLoadSync.Instance.m_mWaitSyncLoadUni.Dequeue();
        request.Call(new SceneObject("thing"));
        request.Destroy();
        request.Call(null);
        Assert.Equal(["a thing 5"], heard);
    }

    [Fact]
    public void Resident_assets_stay_until_all_go()
    {
        using Depot depot = new();
        AssetSystem.Ins.LoadResidentAssets([Item]);
        EngineObject item = AssetSystem.Ins.LoadAsset(Item)!, bag = AssetSystem.Ins.LoadAsset(Bag)!;
        AssetSystem.Ins.UnloadAsset(Item);
        AssetSystem.Ins.UnloadAsset(Item);
        AssetSystem.Ins.UnloadUnusedAssets(includeResident: false);
        Assert.True(item != null && bag == null);
        AssetSystem.Ins.UnloadUnusedAssets(includeResident: true);
        Assert.True(item == null);
        Assert.Empty(Resources.Bundles);
    }
}
