using Velmora.BasicLib.Download;

namespace Launch;

/// <summary>What the player sees of the launch: what it is doing, how far it is, and a way to repair the game at any moment.</summary>
public class GuideBackPanel : Component
{
    public Text versionTxt = null!;
    public Text contentTxt = null!;
    public Button btnFix = null!;
    public Text fixText = null!;
    public ProgressBar progress = null!;

    private float m_from;
    private float m_to;

    public void OnShow() => btnFix.Clicked.Add(OnFix);

    public void OnHide() => btnFix.Clicked.Remove(OnFix);

    /// <summary>Says what the launch is doing.</summary>
    public void ShowInfo(string text) => contentTxt.Content = text;

    public void SetVersion(string text) => versionTxt.Content = text;

    /// <summary>Sets the part of the progress bar that the next work fills.</summary>
    public void SetPart(float from, float to)
    {
        (m_from, m_to) = (from, to);
        SetRate(0f);
    }

    /// <summary>How much of the present work is done, from 0 to 1.</summary>
    public void SetRate(float value) => progress.Value = Maths.Lerp(m_from, m_to, value);

    protected override void Start()
    {
        // Only now is the language known: the panel is there before anything else.
        fixText.Content = LaunchInfo.GetUdpateLangage("RepairBtn");
    }

    protected override void OnDestroy() => btnFix.Clicked.RemoveAll();

    private void OnFix() =>
        Guide.Ins.messageBox.ShowMBox((int)Guide.MsgBoxType.OkCannel, LaunchInfo.GetUdpateLangage("RepairIostip"), Repair, null);

    /// <summary>Has the next start download everything anew.</summary>
    private static void Repair()
    {
        API.Setting.SetClientVersion("0");
        DownNodeManager.SetClientVersion("0");
        App.Quit();
    }
}
