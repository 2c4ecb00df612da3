/*
 * Checks how the resource list and the bundles are found, opened, counted and cleared. A Depot
 * publishes a small game as version 7 and reads its list once before the test goes on. Files come
 * from two folders: downloads go first, and the packaged files are the fallback. The tests write,
 * damage or move files in either folder, then read the list again or load through AssetSystem, and
 * look at the static state that is left.
 */
using System.IO.Compression;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class BundleTests
{
    private const string Item = "Config/Xml/Item", Bag = "Prefabs/UI/UIPanel/Bag", Map = "Prefabs/UI/UIPanel/Map";
    private const string Sheet = "resources/prefabs/ui/uiatlas/common.velpack";

    /// <summary>
    /// Encrypts with the keys that BundleHelper holds at that moment, so a Depot must exist first.
    /// The list lands among the downloads and goes before the packaged one at the next ReadConfig.
    /// </summary>
    private static void WriteList(string lines) =>
        File.WriteAllText(ProjectPath.GetAssetbundletPath("ResourceInfoList.bytes"), EncryptUtil.AesStr($"<Assets Version=\"8\">{lines}</Assets>", BundleHelper.KeyValue, BundleHelper.IVValue));

    private static string Line(string asset, string bundle) => $"<Assets Asset=\"{asset}\" BName=\"{bundle}\" Size=\"1\"/>";

    [Fact]
    public void The_list_says_where_each_asset_lies()
    {
        using Depot depot = new();
        // Keys lose the folder prefix and the ending, so a.png and a.xml both become "a": the
        // repeat is logged and the later bundle wins. The name .hidden would leave an empty key,
        // which must find nothing.
        WriteList(Line("Assets/Resources/Tables/Item.bytes", "Tables/Main.pak") + Line("Assets/Resources/.hidden", "a") + Line("Assets/Resources/a.png", "old") + Line("Assets/Resources/a.xml", "new"));
        depot.Log.Take();
        Assert.Equal(1, depot.ReadConfig());
        Assert.Equal(["Warning: BundleHelper Version = 8", "Warning: AssetbundleInfo key repeat!!!a"], depot.Log.Take());
        // Bundle names come back in lower case. Item is unknown now because a read replaces the
        // earlier list instead of adding to it.
        Assert.Equal((8, "tables/main.pak", "new", null, null), (BundleHelper.Version, BundleHelper.GetBundlePath("Tables/Item"), BundleHelper.GetBundlePath("a"), BundleHelper.GetBundlePath(""), BundleHelper.GetBundlePath(Item)));
        Assert.Equal(["Tables/Item"], BundleHelper.IsContainAssePath("Item"));
        Assert.True(BundleHelper.IsContainAsset("Tables/Item") && !BundleHelper.IsContainAsset("tables/item"));
    }

    /// <summary>
    /// The third list has other keys; the fourth has the right ones, but its asset has no ending.
    /// WriteManifest puts 101 bytes (the code of 'e') before its zip, so 102 and 118 characters
    /// leave 1 and 17 bytes that are no archive.
    /// </summary>
    public static TheoryData<string, string> Damages => new()
    {
        { "ResourceInfoList.bytes", "" },
        { "ResourceInfoList.bytes", "nonsense" },
        { "ResourceInfoList.bytes", EncryptUtil.AesStr("<Assets Version=\"8\"/>", "another key", "another key") },
        { "ResourceInfoList.bytes", EncryptUtil.AesStr($"<Assets>{Line("Assets/Resources/NoEnding", "a")}</Assets>", "0123456789a", "a9876543210") },
        { "AssetBundles", "nonsense" },
        // Its pad, and a little more.
        { "AssetBundles", new string('x', 'e' + 1) },
        { "AssetBundles", new string('x', 'e' + 17) },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void Damaged_downloads_are_passed_over_altogether(string file, string content)
    {
        using Depot depot = new();
        depot.Download();
        // With this text in place of the xml bundle Item could not load, so the load below proves
        // that the packaged bundle was opened.
        File.WriteAllText(ProjectPath.GetAssetbundletPath("resources/config/xml.velpack"), "not the packaged one");
        File.WriteAllText(ProjectPath.GetAssetbundletPath(file), content);
        Assert.Equal(1, depot.ReadConfig());
        Assert.Equal((7, false), (BundleHelper.Version, BundleHelper.IsConfigDamaged));
        Assert.NotNull(AssetSystem.Ins.LoadAsset(Item));

        // When nothing can be read, what was known before stays, and the game hears of it.
        AssetSystem.Ins.UnloadAsset(Item);
        File.WriteAllText(ProjectPath.GetStreamAssetPath(file), content);
        Assert.Equal(1, depot.ReadConfig());
        Assert.Equal((7, true), (BundleHelper.Version, BundleHelper.IsConfigDamaged));
        Assert.NotNull(AssetSystem.Ins.LoadAsset(Item));
    }

    [Fact]
    public void Without_any_list_the_game_goes_on_without_a_word()
    {
        using Depot depot = new(hasBundles: false);
        depot.Log.Take();
        Assert.Equal(1, depot.ReadConfig());
        Assert.False(BundleHelper.IsConfigDamaged);
        Assert.Null(BundleHelper.IsContainAssePath("Item"));
        BundleHelper.LoadShaderBundle();
        Assert.Empty(depot.Log.Take());
    }

    [Fact]
    public void A_bundle_that_did_not_open_is_tried_again()
    {
        using Depot depot = new();
        string path = ProjectPath.GetAssetbundletPath("resources/prefabs/ui/uipanel.velpack");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, "damaged");
        Assert.Null(AssetSystem.Ins.LoadAsset(Bag));
        int calls = 0;
        // A null asset adds 1 and a real one 100, so a total of 1 means a single callback without
        // an asset, made inside the call itself.
        AssetSystem.Ins.LoadAssetAsync(Bag, false, (asset, _, _) => calls += asset == null ? 1 : 100);
        Assert.Equal(1, calls);
        Assert.Empty(Resources.Bundles);
        // The packaged bundle is next in turn; a remembered failure would make the load below give
        // null.
        File.Delete(path);
        Assert.NotNull(AssetSystem.Ins.LoadAsset(Bag));
    }

    [Fact]
    public void An_asset_comes_without_a_bundle_that_it_needs_until_that_one_opens()
    {
        using Depot depot = new();
        string path = ProjectPath.GetStreamAssetPath(Sheet);
        File.Move(path, path + ".away");
        depot.Log.Take();
        // Map shows nothing from the sheet, but dependencies belong to whole bundles, and Bag in
        // the same bundle uses Common/Gem.
        Assert.NotNull(AssetSystem.Ins.LoadAsset(Map));
        Assert.Contains($"Error: A::LoadAsset 加载依赖资源失败strFileName：{Map}     strDepend:{Sheet}", depot.Log.Take());
        File.Move(path + ".away", path);
        Assert.Equal("Gem", AssetSystem.Ins.LoadAsset<Image>(Bag)!.Sprite!.Name);
        // Map has its share in the count although the sheet was away when it loaded. Without it,
        // unloading Map would close the sheet under Bag.
        Assert.Equal(2, BundleCache.GetBundleCache(Sheet)!.referenceCount);
        AssetSystem.Ins.UnloadAsset(Map);
        Assert.Equal(1, BundleCache.GetBundleCache(Sheet)!.referenceCount);
        AssetSystem.Ins.UnloadAsset(Bag);
        Assert.Empty(Resources.Bundles);
    }

    [Fact]
    public void A_common_bundle_stays_open_with_all_that_it_needs()
    {
        using Depot depot = new();
        BundleHelper.CacheAssetBundle("resources/prefabs/ui/uipanel.velpack");
        AssetSystem.Ins.LoadAsset(Bag);
        AssetSystem.Ins.UnloadAsset(Bag);
        // Bag has taken and returned its own share; the one left belongs to the cached bundle.
        Assert.Equal(1, BundleCache.GetBundleCache(Sheet)!.referenceCount);
    }

    [Fact]
    public void A_picture_stays_while_something_else_from_its_bundle_shows_it()
    {
        using Depot depot = new();
        RawImage shown = AssetSystem.Ins.LoadAsset<RawImage>(Map)!;
        Texture sky = AssetSystem.Ins.LoadAsset<Texture>("Textures/Sky")!;
        AssetSystem.Ins.UnloadAsset("Textures/Sky");
        // The variable keeps its reference to the end; comparing it with null tells whether the
        // engine object was destroyed.
        Assert.True(sky != null && shown.Texture == sky);
        AssetSystem.Ins.UnloadAsset(Map);
        Assert.True(sky == null && shown == null);
    }

    [Fact]
    public void Clearing_the_downloads_spares_the_saves_and_all_outside()
    {
        using Depot depot = new();
        depot.Download();
        string root = ProjectPath.AssetBundlePath;
        string[] spared = [$"{root}cache/save", $"{root}../settings", $"{root}own"];
        Directory.CreateDirectory($"{root}cache");
        Array.ForEach(spared, file => File.WriteAllText(file, ""));
        // The first four names lead to spared files: directly, through "..", or in capitals, which
        // matter where the file system ignores case. The file "own" is spared because no entry
        // names it.
        WriteManifest($"{root}AssetBundles", "cache/save", "../settings", "resources/../cache/save", "CACHE/save", "resources/config/xml.velpack");
        BundleHelper.ClearLocalCacheAB();
        Assert.All(spared, file => Assert.True(File.Exists(file)));
        Assert.False(File.Exists($"{root}resources/config/xml.velpack") || File.Exists($"{root}ResourceInfoList.bytes") || File.Exists($"{root}AssetBundles"));

        // Without a manifest nobody knows what was downloaded.
        File.WriteAllText($"{root}ResourceInfoList.bytes", "");
        BundleHelper.ClearLocalCacheAB();
        Assert.True(File.Exists($"{root}ResourceInfoList.bytes"));
    }

    /// <summary>
    /// Writes zero bytes, as many as the code of the ninth character from the end of the path, then
    /// a zip with a line for each bundle. For AssetBundles that character is 'e', which gives 101.
    /// </summary>
    private static void WriteManifest(string path, params string[] bundles)
    {
        using FileStream file = File.Create(path);
        file.Write(new byte[path[^9]]);
        using MemoryStream bytes = new();
        // Closing the archive writes the zip's directory, so this must end before ToArray;
        // leaveOpen keeps the memory stream usable.
        using (ZipArchive archive = new(bytes, ZipArchiveMode.Create, leaveOpen: true))
        using (StreamWriter manifest = new(archive.CreateEntry("AssetBundleManifest.manifest").Open()))
        {
            manifest.Write(string.Concat(bundles.Select(bundle => $"{bundle}\tdigest\n")));
        }
        file.Write(bytes.ToArray());
    }
}
