using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Lets the people of a dialogue speak line by line. A tap completes the line that is being written, the next tap brings the next one.</summary>
public abstract class DialogueBasePanel(string name) : SharpIPanel(name)
{
    /// <summary>The player does not want to hear more; carries the int type of the dialogue.</summary>
    public const int ONCLICK_OVER = 1001;

    /// <summary>In place of a speaker's name it means the player's own.</summary>
    private const string PLAYER_NAME = "#NAME";

    private const float TYPING_SECONDS = 0.5f;

    private static readonly (Vector2 Title, Vector2 Photo, Vector2 Text) s_speakerLeft = (new(390f, 418f), new(-380f, 235f), new(152f, -775f));
    private static readonly (Vector2 Title, Vector2 Photo, Vector2 Text) s_speakerRight = (new(-390f, 418f), new(380f, 235f), new(-136f, -775f));

    protected CText? m_txtContent;
    protected CText? m_txtName;
    protected CButton? m_btnMask;
    protected DialogueInfo? m_dialogueInfo;

    /// <summary>The next line.</summary>
    protected int m_index;

    protected CRawImage? m_rawImage;
    protected CButton? m_btnOver;
    protected RectTransform? m_rectTitle;
    private Tween m_tweener;

    public override void OnHide()
    {
        base.OnHide();
        m_tweener.Kill();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        UnBindButtonClick(m_btnMask, OnNextSentence);
        UnBindButtonClick(m_btnOver, OnClickOver);
    }

    public void OnNextSentence()
    {
        if (m_dialogueInfo is null)
        {
            LogUtils.Warning("DialogueInfo is NULL at DialoguePanel.OnNextSentence()");
            return;
        }
        if (m_tweener.IsActive)
        {
            m_tweener.Kill(complete: true);
            return;
        }
        if (m_index >= m_dialogueInfo.Arrays.Length)
        {
            EndDialogue();
            return;
        }
        Say(m_dialogueInfo.Arrays[m_index++]);
    }

    public virtual void OnClickOver() => DispatchEvent(ONCLICK_OVER, VarStore.CreateVarStore().AddInt(m_dialogueInfo?.type ?? 0));

    /// <summary>Everything is said.</summary>
    public virtual void EndDialogue() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, VarStore.CreateVarStore().AddInt(m_dialogueInfo!.type));

    private void Say(NodeInfo line)
    {
        (m_rectTitle!.AnchoredPosition, m_rawImage!.RectTransform.AnchoredPosition, m_txtContent!.RectTransform.AnchoredPosition) =
            line.direction ? s_speakerLeft : s_speakerRight;
        m_rawImage.Transform.LocalEuler = line.modelAngle;
        m_txtName!.text = line.name == PLAYER_NAME ? UnitManager.Ins.playerProp?.userName ?? "" : API.Text.GetTaskString(line.name);
        m_txtContent.text = "";
        m_tweener = m_txtContent.TypeTo(API.Text.GetTaskString(line.content), TYPING_SECONDS);
        UGUIUtility.SetRawImage(m_rawImage, API.Asset.GetPath(line.model));
    }
}
