using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A line of the chat as a bubble: the player's own stand on the right, those of others on the left.</summary>
public class MainChatCell : SharpScrollCell
{
    private const float SMALLEST_WIDTH = 80f;

    /// <summary>By how much a bubble is larger than its text.</summary>
    private static readonly Vector2 s_border = new(50f, 20f);

    /// <summary>By how much a row is higher than its bubble: the name above, and some room below.</summary>
    private const float NAME_HEIGHT = 50f;

    private RectTransform? m_recRootTrans;
    private RectTransform? m_rectHead;
    private RectTransform? m_rectBack;
    private RectTransform? m_rectName;
    private CRawImage? m_crawIcon;
    private CTextMesh? m_txtName;
    private CTextMesh? m_txtContent;

    /// <summary>How wide a bubble may be. A text that is just as wide still gets its border on top.</summary>
    protected virtual float longestLine => 700f;

    /// <summary>Where the bubbles of others begin.</summary>
    protected virtual Vector2 leftOffset => new(40f, 0f);

    public override void Init()
    {
        base.Init();
        m_recRootTrans = GetChild<RectTransform>("ChatItem");
        m_rectHead = GetChild<RectTransform>("ChatItem/Head");
        m_crawIcon = GetChild<CRawImage>("ChatItem/Head/icon");
        m_rectName = GetChild<RectTransform>("ChatItem/TxtName");
        m_txtName = GetChild<CTextMesh>("ChatItem/TxtName");
        m_rectBack = GetChild<RectTransform>("ChatItem/Background");
        m_txtContent = GetChild<CTextMesh>("ChatItem/Background/Content");
        m_txtContent!.LinkClicked.Add(OnClickLinkHandler);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        ChatVo line = (ChatVo)data!;
        SetAlignStyle(line.self ? AlignType.Right : AlignType.Left);
        m_txtName!.text = RichText.Escape(line.name);
        m_txtContent!.text = ChatMarkup.Read(line.content);
        float length = m_txtContent.PreferredWidth;
        // The height depends on the width.
        float width = length > longestLine ? longestLine : MathF.Max(SMALLEST_WIDTH, length + s_border.X);
        m_rectBack!.Size = new Vector2(width, 0f);
        float height = m_txtContent.PreferredHeight + s_border.Y;
        m_rectBack.Size = new Vector2(width, height);
        RectTransform row = (RectTransform)Transform;
        row.Size = row.Size with { Y = height + NAME_HEIGHT };
    }

    /// <summary>Lays the bubble out on the left, or on the right for any other value.</summary>
    public virtual void SetAlignStyle(AlignType align)
    {
        bool isLeft = align == AlignType.Left;
        AlignType corner = isLeft ? AlignType.LeftTop : AlignType.RightTop;
        float side = isLeft ? 80f : -80f;
        UGUIUtility.SetAlignStyle(m_rectHead!, corner, corner);
        UGUIUtility.SetAlignStyle(m_rectName!, corner, corner, new Vector2(side, 0f));
        UGUIUtility.SetAlignStyle(m_rectBack!, corner, corner, new Vector2(side, -35f));
        if (isLeft)
        {
            UGUIUtility.SetAlignLeftStretch(m_recRootTrans!, leftOffset);
        }
        else
        {
            UGUIUtility.SetAlignRightStretch(m_recRootTrans!, Vector2.Zero);
        }
        m_txtName!.Alignment = isLeft ? Align.Left : Align.Right;
    }

    public override void Destroy()
    {
        base.Destroy();
        if (m_txtContent != null)
        {
            m_txtContent.LinkClicked.Remove(OnClickLinkHandler);
        }
    }

    private void OnClickLinkHandler(string link) => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddString(link));
}
