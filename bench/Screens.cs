using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.UI;

namespace Velmora.Bench;

/// <summary>The game with a hero and his belongings and without a picture, for figures of his screens.</summary>
internal static class Screens
{
    public static HeadlessHost Begin()
    {
        HeadlessHost host = new();
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        ResourceDefine.InitAllPath();
        SceneObject.Instantiate(Importers.Template("Interface", "<Interface/>"));
        XLuaManager.Ins.InitLuaEnv();
        _ = new Fight();
        API.DataService.Init();
        API.DataService.OpenEntryService();
        host.RunUntil(static () => API.Config is not null);
        return host;
    }
}
