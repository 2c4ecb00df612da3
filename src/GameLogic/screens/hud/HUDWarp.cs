namespace GameLogic.Screens;

/// <summary>The object of a floating text, from its pool.</summary>
public class HUDWarp : ObjectWarp
{
    private PreparedTween[] m_tweeners = [];

    public Text textMesh { get; private set; } = null!;

    public RectTransform rectTransform { get; private set; } = null!;

    /// <summary>The mark of critical hits; null when the template has none.</summary>
    public CRawImage? image { get; private set; }

    public override void Instance()
    {
        base.Instance();
        rectTransform = (RectTransform)Transform;
        textMesh = GetComponentInChildren<Text>()!;
        m_tweeners = [.. SceneObject.GetComponentsInChildren<PreparedTween>(includeInactive: true)];
        image = GetComponentInChildren<CRawImage>();
    }

    public override void Allocate()
    {
        base.Allocate();
        foreach (PreparedTween tweener in m_tweeners)
        {
            tweener.ResetToBeginning();
        }
    }

    public override void Recycle()
    {
        base.Recycle();
        Stop();
    }

    /// <summary>Shows the text and lets it move. It is over when the first of its moves is.</summary>
    public void Play(Action finish)
    {
        UGUIUtility.SetActive(this, true);
        if (m_tweeners.Length > 0)
        {
            m_tweeners[0].Finished = finish;
        }
        foreach (PreparedTween tweener in m_tweeners)
        {
            tweener.PlayForward();
        }
    }

    public void Stop()
    {
        UGUIUtility.SetActive(this, false);
        foreach (PreparedTween tweener in m_tweeners)
        {
            tweener.Enabled = false;
        }
    }
}
