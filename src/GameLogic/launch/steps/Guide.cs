namespace Launch;

/// <summary>What the player sees of the launch, which has no panels yet. Each part is made when it is first asked for.</summary>
[TMonoSingleton("GuideUI", dontDestroy = true)]
public class Guide : SinglerMono<Guide>
{
    public enum MsgBoxType
    {
        Ok,
        OkCannel,
        Retry,

        /// <summary>Shows again what was asked last.</summary>
        Cannel,

        /// <summary>There is no way around trying again.</summary>
        ForceRetry,
    }

    private GuideBackPanel? m_guideBackPanel;
    private GuideMessageBox? m_guideMessageBox;

    public GuideBackPanel backPanel => Show(ref m_guideBackPanel, LocalDefine.GuidePanel);

    public GuideMessageBox messageBox => Show(ref m_guideMessageBox, LocalDefine.MessageBox);

    /// <summary>Runs the action as soon as no question is open.</summary>
    public void AfterQuestions(Action action)
    {
        if (m_guideMessageBox != null && m_guideMessageBox.SceneObject.ActiveSelf)
        {
            m_guideMessageBox.Closed = action;
        }
        else
        {
            action();
        }
    }

    public void Destroy() => Destroy(SceneObject);

    private T Show<T>(ref T? part, string path) where T : Component
    {
        if (part == null)
        {
            SceneObject template = AssetSystem.Ins.LoadAsset<SceneObject>(path)!;
            part = SceneObject.Instantiate(template, Transform).GetComponent<T>()!;
            AssetSystem.Ins.UnloadAsset(path);
        }
        return part;
    }
}
