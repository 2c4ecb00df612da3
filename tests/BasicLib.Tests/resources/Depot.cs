/*
 * Sets up a complete small game for one test and points the library's static folders and keys at
 * it. The constructor writes the sources, builds and publishes them, starts a headless host and
 * reads the resource list, so a test begins with the list known and with log lines from that read.
 * Tests then change files in the published folder or among the downloads and call ReadConfig
 * again. One Depot should live at a time, because the folders and keys are shared.
 */
using Velmora.Content.Publish;
using Velmora.Content.Tests;

namespace Velmora.BasicLib.Tests;

/// <summary>A game without a window, and a little content for it: published as bundles, or packaged as in a build that has none.</summary>
internal sealed class Depot : IDisposable
{
    private const string Square = """<rect width="8" height="8"/>""";
    private const string Picture = $"""<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">{Square}</svg>""";

    private readonly Workshop _shop = new();

    public Depot(bool hasBundles = true)
    {
        // The published list is encrypted with these values, so they must equal the KeyValue and
        // IVValue set below.
        _shop.Write("local/Config/Build.txt", "ListKey=0123456789a\r\nListVector=a9876543210");
        _shop.Write("tables/Item.csv", "id\n1\n");
        _shop.Write("texts/English/UiString.txt", "Yes=Yes\r\n");
        _shop.Write("textures/Sky.svg", Picture);
        _shop.Write("icons/Common/Gem.svg", Picture);
        _shop.Write("icons/Common/Key.svg", Picture);
        // Tests lean on these references: Bag makes the panel bundle depend on the sheet of Common
        // icons, and Map makes it depend on the textures.
        _shop.Write("panels/Bag.xml", """<Image rect="fill" sprite="Common/Gem"/>""");
        _shop.Write("panels/Map.xml", """<RawImage rect="fill" texture="Textures/Sky"/>""");
        _shop.Write("materials/Dusk.xml", """<Material shader="veil" _MainTex="Textures/Sky"/>""");
        _shop.Write("materials/Figure.xml", """<Material shader="veil"/>""");
        _shop.Write("shaders/ShaderVariants.xml", """<Variants><Material shader="veil"/></Variants>""");
        _shop.Write("models/Chip.xml", """<Model><Box size="1,1,1" color="#FF0000"/></Model>""");
        _shop.Write("puppets/Doll.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><g id="body">{Square}</g></svg>""");
        _shop.Write("pieces/Frame.xml", """<Image rect="fill"/>""");
        _shop.Write("sounds/Tap.xml", """<Sound><Struck pitch="440" decay="0.05"/></Sound>""");
        _shop.Write("trees/Guard.xml", "<Tree><StopTree/></Tree>");
        _shop.Write("scenes/Fight.xml", """<Scene><Image name="Sign" rect="fill" sprite="Common/Key"/></Scene>""");
        _shop.Build();
        // The empty folder takes the place of whichever source must offer nothing: packaged
        // resources when there are bundles, streaming files when there are none.
        string published = Path.Combine(_shop.Sources, "published"), nothing = Path.Combine(_shop.Sources, "nothing");
        Publication.Write(_shop.Packaged, 7, published);
        Directory.CreateDirectory(nothing);

        Host = new HeadlessHost();
        Log = new LibraryLog();
        Folders.Streaming = hasBundles ? published : nothing;
        Resources.Folder = hasBundles ? nothing : _shop.Packaged;
        ProjectPath.Init(isEditor: false, Define.Platform.ANDROID);
        (BundleHelper.KeyValue, BundleHelper.IVValue) = ("0123456789a", "a9876543210");
        ReadConfig();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    /// <summary>Reads the resource list; gives how often the game was called back.</summary>
    public int ReadConfig()
    {
        int calls = 0;
        BundleHelper.LoadResourceConfig(() => calls++);
        // Goes through all five frames even after the first callback, so that a second one would
        // show in the count.
        for (int i = 0; i < 5; i++)
        {
            Host.Step();
        }
        return calls;
    }

    /// <summary>Puts a copy of every published file into the folder for downloads.</summary>
    public void Download()
    {
        foreach (string file in Directory.GetFiles(Folders.Streaming, "*", SearchOption.AllDirectories))
        {
            // Keeps the relative path, because a download replaces the packaged file of the same
            // path. File.Copy creates no folders, hence the next step.
            string copy = ProjectPath.GetAssetbundletPath(Path.GetRelativePath(Folders.Streaming, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    public void Dispose()
    {
        // The host ends while the workshop with its files is still there.
        Host.Dispose();
        _shop.Dispose();
    }
}
