using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public sealed class ScriptHostTests : IDisposable
{
    private const string Hotfix = "hotfix(UI.XLuaManager, 'CheckHotfix', function() return false end)";

    private readonly HeadlessHost _host = new();
    private readonly LibraryLog _log = new();

    public ScriptHostTests() => ResourceDefine.InitAllPath();

    public void Dispose() => _host.Dispose();

    private static void Give(string name, string text) => Resources.Give($"Config/Lua/{name}.lua", new TextAsset(text));

    // What comes before all other scripts, what the launch is told, and what the log says.
    [Theory]
    [InlineData("", Hotfix, false, "")]
    [InlineData("", "", true, "")]
    [InlineData("require 'Lua/Nowhere.lua'", Hotfix, false, "Error: XLuaManager::LoadLuaFile load failed => Config/Lua/Nowhere.lua")]
    [InlineData("error('oh')", Hotfix, true, "Error: XLuaManager::InitLuaEnv exception => Global.lua chunk:1: oh")]
    [InlineData("", "oh(", true, "Error: XLuaManager::InitLuaEnv exception => HotfixMain.lua chunk:1: unexpected symbol near <eof>")]
    public void The_launch_goes_on_only_with_its_patches(string global, string hotfix, bool isBroken, string complaint)
    {
        Give("Global/Global", "UI = CS.GameLogic.UI " + global);
        Give("XLuaHotfix/HotfixMain", hotfix);
        XLuaManager.Ins.InitLuaEnv();
        Assert.Equal(isBroken, XLuaManager.Ins.CheckHotfix());
        Assert.Equal(complaint, string.Join('\n', _log.Take().Where(static line => line.StartsWith("Error"))));
    }

    [Fact]
    public void Scripts_end_unless_their_last_one_fails()
    {
        Give("Module/Shop", "Shop = { name = 'shop' }");
        Give("XLuaHotfix/HotfixDispose", "tries = (tries or 0) + 1; if tries == 1 then error('not yet') end print('over')");
        XLuaManager.Ins.InitLuaEnv();
        XLuaManager.Ins.Destroy();
        Assert.Equal(["Error: XLuaManager::DisposeLuaEnv exception => HotfixDispose.lua chunk:1: not yet"], _log.Take());
        Assert.NotNull(XLuaManager.Ins.CreatePanel("Shop"));

        XLuaManager.Ins.Destroy();
        Assert.Null(XLuaManager.Ins.CreatePanel("Shop"));
        Assert.Equal(["Info: over", "Error: XLuaManager::CreateLuaEvn exception => The scripts have not been started."], _log.Take());
        Assert.True(XLuaManager.Ins.CheckHotfix());
        XLuaManager.Ins.Restart();
        Assert.Equal((false, "Shop"), (XLuaManager.Ins.CheckHotfix(), XLuaManager.Ins.CreatePanel("Shop")?.prefabID));
    }
}
