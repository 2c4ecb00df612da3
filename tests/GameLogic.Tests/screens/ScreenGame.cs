using System.Numerics;
using Launch;
using Velmora.GameLogic.Tests.UI;

namespace Velmora.GameLogic.Tests.Screens;

/// <summary>A game of some kind of build, with the real screens, and a server that only notes who wants to log in.</summary>
internal sealed class ScreenGame : IDisposable
{
    private readonly PanelGame _game = new();

    public ScreenGame(string kind)
    {
        Resources.Give(LocalDefine.Config + "Build", new TextAsset($"Kind={kind}"));
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        API.Sdk.Load();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_LOGIN_GAME, store => Sent += $"{store.GetString()} {store.GetString()}".Replace(Define.DeviceId, "device"));
        _game.Settle();
    }

    /// <summary>The account and the password of each login.</summary>
    public string Sent { get; private set; } = "";

    public HeadlessHost Host => _game.Host;

    public void Open<T>() where T : BaseService
    {
        API.UIService.Open<T>(null);
        Host.Run(1.5f);
    }

    public T Find<T>(string panel, string path) where T : Component => API.Gui.GetPanel(panel)!.uiPrefab!.FindChild(path)!.GetComponent<T>()!;

    public void Tap(string panel, string path)
    {
        Hands.Tap(Find<Button>(panel, path).SceneObject);
        _game.Settle();
    }

    /// <summary>Taps beside whatever is open.</summary>
    public void TapAside()
    {
        Hands.Tap(new Vector2(20f, 20f));
        _game.Settle();
    }

    public void Dispose() => _game.Dispose();
}
