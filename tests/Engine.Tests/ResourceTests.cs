/*
 * Checks how Resources turns packaged files into assets and when it shares, keeps or drops them. A
 * test adds files to PackagedFiles and loads them by their path without the last extension.
 * LogLines gathers complaints, and Take hands them over and empties the list, so each check sees
 * only what is new. Background loads of files that are not yet loaded need a step of the host to
 * end.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Xunit;

namespace Velmora.Engine.Tests;

public sealed class ResourceTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly PackagedFiles _files = new();
    private readonly LogLines _log = new();

    /// <summary>
    /// Taken down in the reverse order of creation, the host last.
    /// </summary>
    public void Dispose()
    {
        _log.Dispose();
        _files.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void A_text_is_found_by_its_exact_key_and_shared()
    {
        _files.Add("Local/Config/Version.txt", "\uFEFF1.0|7");
        _files.Add("Config/Lua/Module/Shop.lua.txt", "return 1");
        TextAsset text = Resources.Load<TextAsset>("Local/Config/Version")!;
        // The byte order mark at the start of the file is no part of the text.
        Assert.Equal("1.0|7", text.Text);
        Assert.Equal("Version", text.Name);
        Assert.Same(text, Resources.Load("Local/Config/Version"));
        // Just the last extension is left off, so Shop.lua.txt has the key Shop.lua.
        Assert.Equal("return 1", Resources.Load<TextAsset>("Config/Lua/Module/Shop.lua")?.Text);
        Assert.Null(Resources.Load("Local/Config/version"));
        Assert.Null(Resources.Load<Texture>("Local/Config/Version"));
        // Neither a key in the wrong case nor a wrong type is worth a log line; both simply give
        // null.
        Assert.Empty(_log.Take());
    }

    [Fact]
    public void A_texture_has_its_colours_multiplied_by_their_alpha()
    {
        _files.Add("Textures/Dot.png", PackagedFiles.Picture(3, 2));
        Texture texture = Resources.Load<Texture>("Textures/Dot")!;
        Assert.Equal((3, 2), (texture.Width, texture.Height));
        // Four bytes make a pixel. A full red at alpha 128 is held as 255 * 128 / 255 = 128, while
        // an opaque green stays 255.
        Assert.Equal([128, 0, 0, 128, 0, 255, 0, 255], texture.Pixels[..8]);
    }

    [Fact]
    public void A_sheet_gives_its_sprites_its_texture_and_itself()
    {
        // A line holds the area as x, y, width and height, then four border widths; the rest is
        // the name, which may contain spaces.
        _files.Add("Atlas/Common.sheet", PackagedFiles.Sheet("0 4 4 4 1 1 1 1 Button", "4 0 4 8 0 0 0 0 Long name"));
        SpriteSheet sheet = Resources.Load<SpriteSheet>("Atlas/Common")!;
        Assert.Equal(["Button", "Long name"], Resources.LoadAll<Sprite>("Atlas/Common").Select(sprite => sprite.Name));
        Sprite button = sheet.Find("Button")!;
        Assert.Equal((new Rect(0, 4, 4, 4), Vector4.One), (button.Area, button.Border));
        Assert.Same(sheet.Texture, Resources.Load<Texture>("Atlas/Common"));
        Assert.Null(sheet.Find("button"));
        // The key is a folder here. The check fixes the total of 3, not how it splits between the
        // two calls.
        Assert.Equal(3, Resources.LoadAll<EngineObject>("Atlas").Length + Resources.LoadAll<Sprite>("Atlas").Length);
    }

    [Fact]
    public void A_material_brings_the_settings_of_its_shader()
    {
        _files.Add("Dot.png", PackagedFiles.Picture(1, 1));
        _files.Add("Glass.material", """<Material shader="veil" queue="3100" keywords="_GRAY;_SOFT" _Color="#FF0000" _MainTex="Dot" _Power="2"/>""");
        _files.Add("Wrong.material", """<Material shader="none" _MainTex="Nowhere" _Power="2,x"/>""");
        Material glass = Resources.Load<Material>("Glass")!;
        Assert.Equal(("veil", 3100, new Color(1, 0, 0), 2f), (glass.Shader, glass.Queue, glass.Color, glass.GetFloat("_Power")));
        Assert.True(glass.HasKeyword("_GRAY") && glass.HasKeyword("_SOFT"));
        Assert.Same(Resources.Load<Texture>("Dot"), glass.Texture);
        Assert.Empty(_log.Take());
        Assert.NotNull(Resources.Load<Material>("Wrong"));
        // An unknown shader, a missing texture and a malformed number cost one line each, yet a
        // material still comes back.
        Assert.Equal(3, _log.Take().Length);
    }

    [Fact]
    public void Damaged_files_give_none_and_one_line_that_names_them()
    {
        byte[] picture = PackagedFiles.Picture(64, 64), sheet = PackagedFiles.Sheet("0 0 4 4 0 0 0 0 a");
        // Two damaged files share the key cut, and still a single line is expected for it.
        _files.Add("cut.png", picture[..(picture.Length / 2)]);
        _files.Add("empty.png", []);
        _files.Add("nonsense.png", "no picture");
        _files.Add("cut.sheet", sheet[..(sheet.Length / 2)]);
        _files.Add("words.sheet", PackagedFiles.Sheet("0 0 four 4 0 0 0 0 a"));
        _files.Add("strange.kind", "?");
        foreach (string key in (string[])["cut", "empty", "nonsense", "words", "strange"])
        {
            AssetRequest request = Resources.LoadAsync(key);
            _host.Step();
            _host.Step();
            Assert.True(request.IsDone && request.Asset is null);
            Assert.Contains($"{key}.", Assert.Single(_log.Take()));
            // The failure is remembered: a second load gives null again without another line.
            // Setting Folder, even to its own value, forgets it, so the next load reads and
            // complains anew.
            Assert.Null(Resources.Load(key));
            Assert.Empty(_log.Take());
            // Another folder may have a whole one.
            Resources.Folder = Resources.Folder;
            Assert.Null(Resources.Load(key));
            Assert.Contains($"{key}.", Assert.Single(_log.Take()));
        }
    }

    [Fact]
    public void Loads_in_the_background_end_in_a_later_frame_with_the_one_shared_asset()
    {
        _files.Add("a.png", PackagedFiles.Picture(4, 4));
        _files.Add("b.txt", "b");
        // Three requests for one key share one load. The one with the wrong type ends as well, but
        // with no asset.
        AssetRequest first = Resources.LoadAsync("a"), second = Resources.LoadAsync<Texture>("a"), wrong = Resources.LoadAsync<Sprite>("a");
        AssetRequest overtaken = Resources.LoadAsync("b");
        Assert.False(first.IsDone || overtaken.IsDone);
        // A direct load does not wait for the pending request, which must then end with this same
        // object and not with a second copy.
        EngineObject overtaking = Resources.Load("b")!;
        _host.Step();
        Assert.True(first.IsDone && second.IsDone && wrong.IsDone && first.Progress == 1f);
        Assert.NotNull(first.Asset);
        Assert.Same(first.Asset, second.Asset);
        Assert.Same(first.Asset, Resources.Load("a"));
        Assert.Null(wrong.Asset);
        Assert.Same(overtaking, overtaken.Asset);
        Assert.True(Resources.LoadAsync("a").IsDone, "what is there needs no frame");
        Assert.True(Resources.LoadAsync("nowhere") is { IsDone: true, Asset: null });
    }

    [Fact]
    public void An_unloaded_asset_is_gone_for_its_holders_and_read_anew()
    {
        _files.Add("a.txt", "old");
        TextAsset old = Resources.Load<TextAsset>("a")!;
        Resources.Unload(old);
        // The variable still holds a reference, so this relies on the == of the asset's type;
        // Assert.Null would look at the reference itself and fail.
        Assert.True(old == null);
        _files.Add("a.txt", "new");
        Assert.Equal("new", Resources.Load<TextAsset>("a")!.Text);
        Resources.Give("a", new TextAsset("made"));
        // The file under this key still says "new", so had the given asset been dropped here, the
        // load below would return that text instead of "made".
        Resources.UnloadUnused();
        Assert.Equal("made", Resources.Load<TextAsset>("a")!.Text);
    }

    [Fact]
    public void Only_what_nobody_uses_is_unloaded()
    {
        _files.Add("Used.sheet", PackagedFiles.Sheet("0 0 4 4 0 0 0 0 a"));
        _files.Add("Idle.png", PackagedFiles.Picture(4, 4));
        (Sprite used, WeakReference sheet, WeakReference idle) = Load();
        Resources.UnloadUnused();
        // This is asked right after the call, so UnloadUnused has to have the garbage collected
        // before it returns.
        Assert.False(idle.IsAlive);
        // The sheet is alive only because the sprite in used leads to it. Even after LetGo, the
        // next load must find that same sheet and not read a second one.
        Resources.LetGo((SpriteSheet)sheet.Target!);
        Assert.Same(sheet.Target, Resources.Load<SpriteSheet>("Used"));
        Assert.Same(used, Resources.Load<Sprite>("Used"));

        // Kept out of line so that no reference to the sheet or the idle picture lingers in the
        // test's own frame, which would keep them alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static (Sprite, WeakReference, WeakReference) Load() =>
            (Resources.Load<Sprite>("Used")!, new WeakReference(Resources.Load<SpriteSheet>("Used")), new WeakReference(Resources.Load("Idle")));
    }
}
