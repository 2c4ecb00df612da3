using Velmora.Content.Bundles;
using Velmora.Engine;

namespace Velmora.Content.Tests;

public sealed class BundleTests : IDisposable
{
    private const string Panels = "ui/panels.velpack", Pictures = "ui/pictures.velpack", Rest = "rest.velpack";

    private readonly HeadlessHost _host = new();
    private readonly Workshop _shop = new();

    public BundleTests()
    {
        _shop.Write("icons/Common/Gem.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>""");
        _shop.Write("pieces/Frame.xml", """<Image rect="fill" sprite="Common/Gem"/>""");
        _shop.Write("panels/Bag.xml", """<Image rect="fill"><Frame/></Image>""");
        _shop.Write("scenes/Fight2.xml", """<Scene><Image name="Sky" rect="fill" sprite="Common/Gem"/></Scene>""");
        _shop.Write("scenes/Fight.xml", "<Scene/>");
        _shop.Write("tables/Item.csv", "id\n1\n");
        _shop.Build();
        BundleWriter.Write(_shop.Packaged, new Dictionary<string, IReadOnlyList<string>>
        {
            [Panels] = ["Prefabs/UI/UIPanel/Bag.xml"],
            [Pictures] = ["Prefabs/UI/UIAtlas/Common.sheet"],
            [Rest] = ["pieces/Frame.piece", "Scenes/Fight2.scene", "Scenes/Fight.scene", "Config/Xml/Item.csv"],
        }, BundleFolder);
        // From here on there are only the bundles.
        Resources.Folder = BundleFolder + "nothing";
        Directory.CreateDirectory(Resources.Folder);
    }

    private string BundleFolder => Path.Combine(_shop.Packaged, "bundles") + "/";

    private Bundle? Open(string name) => Bundle.Open(BundleFolder + name, (BundleFolder + name)[^9]);

    public void Dispose()
    {
        _shop.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void The_manifest_outlives_its_bundle_and_names_all_needs()
    {
        Bundle bundle = Bundle.Open(BundleFolder + "AssetBundles", 101)!;
        BundleManifest manifest = bundle.Load<BundleManifest>("AssetBundleManifest")!;
        bundle.Unload(withAssets: false);
        Assert.True(bundle == null && manifest != null);
        Assert.Equal([Rest, Panels, Pictures], manifest!.AllBundles);
        Assert.Equal([Rest, Pictures], manifest.AllDependencies(Panels));
        Assert.Equal([Pictures], manifest.AllDependencies(Rest));
        Assert.Empty(manifest.AllDependencies(Pictures));
        Assert.Empty(manifest.AllDependencies("unknown"));
        Assert.True(manifest.HasHash(Panels) && !manifest.HasHash("unknown"));
    }

    [Fact]
    public void Assets_come_by_project_path_and_find_each_other_across_bundles()
    {
        Bundle pictures = Open(Pictures)!, rest = Open(Rest)!, panels = Open(Panels)!;
        Assert.Equal(Pictures, pictures.Name);
        Image image = panels.Load<Image>("Assets/Resources/Prefabs/UI/UIPanel/Bag.xml")!;
        Sprite gem = image.SceneObject.FindChild("Frame")!.GetComponent<Image>()!.Sprite!;
        Assert.Same(gem, Assert.Single(pictures.LoadAll<Sprite>()));
        Assert.Equal("id\n1\n", rest.Load<TextAsset>("Assets/Resources/Config/Xml/Item.csv")!.Text);
        Assert.Null(rest.Load("Assets/Resources/Config/Xml/Other.csv"));
        Assert.Null(rest.Load<Texture>("Assets/Resources/Config/Xml/Item.csv"));
        AssetRequest request = panels.LoadAsync("Assets/Resources/Prefabs/UI/UIPanel/Bag.xml");
        Assert.True(_host.RunUntil(() => request.IsDone, 1f));
        Assert.Same(image.SceneObject, request.Asset);
    }

    [Fact]
    public void Unloading_destroys_the_assets_or_leaves_them()
    {
        Bundle rest = Open(Rest)!;
        TextAsset text = rest.Load<TextAsset>("Assets/Resources/Config/Xml/Item.csv")!;
        rest.Unload(withAssets: false);
        Assert.True(text != null && rest == null);
        rest = Open(Rest)!;
        text = rest.Load<TextAsset>("Assets/Resources/Config/Xml/Item.csv")!;
        AssetRequest late = rest.LoadAsync("Assets/Resources/Scenes/Fight.scene");
        Resources.UnloadUnused();
        rest.Unload(withAssets: true);
        Assert.True(text == null);
        Assert.True(late.IsDone && late.Asset is null);
        _host.Step();
        Assert.Null(late.Asset);
    }

    [Fact]
    public void Scenes_begin_by_the_paths_that_a_bundle_lists()
    {
        Bundle pictures = Open(Pictures)!, rest = Open(Rest)!;
        Assert.Equal(["Assets/Resources/Scenes/Fight.scene", "Assets/Resources/Scenes/Fight2.scene"], rest.ScenePaths);
        AsyncOperation change = Scene.LoadAsync(rest.ScenePaths[1]);
        Assert.True(_host.RunUntil(() => change.IsDone, 1f));
        Assert.Equal("Gem", SceneObject.Find("Sky")!.GetComponent<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void Missing_and_damaged_bundles_open_as_none_with_a_line_in_the_log()
    {
        List<string> log = [];
        Log.Written += (level, line) => log.Add(line);
        string path = BundleFolder + Rest;
        byte[] whole = File.ReadAllBytes(path);
        int pad = path[^9];
        (byte[]? Content, int Offset)[] cases =
        [
            (null, pad), ([], pad), (whole[..(whole.Length / 2)], pad), (whole[..^1], pad), (whole, 0), (whole, pad + 1), (whole, whole.Length + 1), (new byte[5000], pad),
        ];
        foreach ((byte[]? content, int offset) in cases)
        {
            File.Delete(path);
            if (content is not null)
            {
                File.WriteAllBytes(path, content);
            }
            Assert.Null(Bundle.Open(path, offset));
            Assert.Contains(path, Assert.Single(log));
            log.Clear();
        }

        // A table with one wrong letter is no table.
        whole[whole.AsSpan().IndexOf("id\n1"u8)] ^= 1;
        File.WriteAllBytes(path, whole);
        Assert.Null(Bundle.Open(path, pad)!.Load("Assets/Resources/Config/Xml/Item.csv"));
        Assert.StartsWith("Config/Xml/Item.csv: it cannot be read", Assert.Single(log));
    }
}
