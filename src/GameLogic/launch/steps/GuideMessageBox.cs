using System.Numerics;

namespace Launch;

/// <summary>The questions of the launch. A new one comes in front of those that are open, and no question gets lost.</summary>
public class GuideMessageBox : Component
{
    public Button btnSure = null!;
    public Button btnCancel = null!;
    public Text content = null!;
    public Text title = null!;
    public Text sureText = null!;
    public Text cannelText = null!;
    public Vector2 btnSurePos;
    public Vector2 btnCancelPos;
    public Vector2 btnCenterPos;
    public CViewPopUP popUp = null!;

    /// <summary>The open questions; the last one is seen.</summary>
    private readonly List<Question> m_questions = [];

    private Question m_asked;

    /// <summary>Runs once, when the last question has been answered.</summary>
    internal Action? Closed { get; set; }

    /// <summary>Asks the player, who answers with one of two buttons or, depending on the type, has only the first.</summary>
    /// <param name="type">One of <see cref="Guide.MsgBoxType"/>.</param>
    public void ShowMBox(int type, string text, Action? clickOkAction, Action? clickCancelAction)
    {
        if ((Guide.MsgBoxType)type is Guide.MsgBoxType.Ok or Guide.MsgBoxType.OkCannel or Guide.MsgBoxType.Retry or Guide.MsgBoxType.ForceRetry)
        {
            m_asked = new Question((Guide.MsgBoxType)type, text, clickOkAction, clickCancelAction);
        }
        // A question that is asked again is shown once, in front.
        m_questions.Remove(m_asked);
        m_questions.Add(m_asked);
        Refresh();
    }

    protected override void Start()
    {
        title.Content = LaunchInfo.GetUdpateLangage("title");
        btnSure.Clicked.Add(() => Answer(static question => question.ClickOkAction));
        btnCancel.Clicked.Add(() => Answer(static question => question.ClickCancelAction));
    }

    private void Answer(Func<Question, Action?> choose)
    {
        Question answered = m_questions[^1];
        m_questions.RemoveAt(m_questions.Count - 1);
        try
        {
            choose(answered)?.Invoke();
        }
        finally
        {
            // The answer may have led to the next question.
            Refresh();
        }
    }

    private void Refresh()
    {
        if (m_questions is [.., Question last])
        {
            Show(last);
            return;
        }
        SceneObject.SetActive(false);
        Action? closed = Closed;
        Closed = null;
        closed?.Invoke();
    }

    private void Show(Question question)
    {
        bool hasChoice = question.Type is Guide.MsgBoxType.OkCannel or Guide.MsgBoxType.Retry;
        bool isRetry = question.Type is Guide.MsgBoxType.Retry or Guide.MsgBoxType.ForceRetry;
        content.Content = question.Text;
        sureText.Content = LaunchInfo.GetUdpateLangage(isRetry ? "ReTryBtn" : "SureBtn");
        cannelText.Content = LaunchInfo.GetUdpateLangage("CancleBtn");
        btnSure.SceneObject.RectTransform.AnchoredPosition = hasChoice ? btnSurePos : btnCenterPos;
        btnCancel.SceneObject.RectTransform.AnchoredPosition = btnCancelPos;
        btnCancel.SceneObject.SetActive(hasChoice);
        if (!SceneObject.ActiveSelf)
        {
            SceneObject.SetActive(true);
            popUp.StartPlay(-1);
        }
    }

    private readonly record struct Question(Guide.MsgBoxType Type, string Text, Action? ClickOkAction, Action? ClickCancelAction);
}
