using System.Globalization;
using Launch;
using Velmora.Engine;
using static Launch.Guide.MsgBoxType;

namespace Velmora.Gallery;

/// <summary>What the launch shows and asks, in each language.</summary>
internal sealed class LaunchSheet : Sheet
{
    private static readonly (Guide.MsgBoxType Type, string Word)[] s_questions =
    [
        (OkCannel, "RepairIostip"), (ForceRetry, "PlatformError"), (OkCannel, "promptisdownloadassets"), (Retry, "RemoteResDownloadFailed"),
        (Ok, "promptisdownloadassetsARM"), (ForceRetry, "ContentError"), (OkCannel, "HotfixError"), (Retry, "UpdateUnfinished"),
    ];

    protected override int Columns => 10;

    protected override int Height => 720;

    protected override void Draw()
    {
        Put("<Interface/>");
        foreach (Language.LanguageType language in Language.Languages)
        {
            Preferences.SetInt(Language.LanguageKey, (int)language);
            Language.Init(LocalDefine.Config);
            SceneObject ground = Put("""<Canvas rect="fill" layer="UI"><CanvasScaler/><Cover/></Canvas>""");
            GuideBackPanel panel = Guide.Ins.backPanel;
            panel.SetVersion("57");
            panel.SetPart(0.05f, 0.1f);
            panel.ShowInfo(LaunchInfo.GetUdpateLangage("GameInit"));
            Run(0.3f);
            Shoot();

            panel.SetPart(0.2f, 0.8f);
            panel.SetRate(0.6f);
            panel.ShowInfo(string.Format(CultureInfo.InvariantCulture, LaunchInfo.GetUdpateLangage("DownLoadInfo"), "12.30", "120.45", "200.00"));
            Run(0.3f);
            Shoot();

            foreach ((Guide.MsgBoxType type, string word) in s_questions)
            {
                Guide.Ins.messageBox.ShowMBox((int)type, string.Format(CultureInfo.InvariantCulture, LaunchInfo.GetUdpateLangage(word), "200.45"), null, null);
                Run(0.3f);
                Shoot();
            }
            Guide.Ins.Destroy();
            EngineObject.Destroy(ground);
            Run(0.1f);
        }
    }

    private static SceneObject Put(string template) =>
        SceneObject.Instantiate(Importers.Template("Template", template));
}
