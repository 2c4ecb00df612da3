using Launch;
using Velmora.Backend;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>The game without a window and several times as fast, for long plays at random.</summary>
internal static class Headless
{
    private const string Variable = "HEADLESS";
    private const float Frame = 1f / 20f;

    /// <summary>None when the game gets a window.</summary>
    public static HeadlessHost? Begin() =>
        Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } ? new HeadlessHost(home: Environment.GetEnvironmentVariable("VELMORA_HOME")) : null;

    public static int Play(HeadlessHost host)
    {
        using UpdateServer? server = Servers.StartOwn();
        Servers.TellGame(server);
        Preferences.SetInt(Language.LanguageKey, (int)(Device.Language == "zh" ? Language.LanguageType.China : Language.LanguageType.English));
        Scene.LoadAsync("Resources/Scenes/Launch");
        while (!App.IsQuitting)
        {
            host.Step(Frame);
            // The servers answer in real time.
            Thread.Sleep(1);
        }
        return 0;
    }
}
