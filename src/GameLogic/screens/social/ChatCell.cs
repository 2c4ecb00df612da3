/*
 * Draws one chat line on a tinted background; SetAlignStyle takes the tint from the side the line
 * stands on.
 */
using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A line on the chat screen. The player's own have another colour.</summary>
public class ChatCell : MainChatCell
{
    private static readonly Color s_own = Color.Hex("#6A4E22");
    private static readonly Color s_others = Color.Hex("#24505E");

    private Image? m_imgBack;

    protected override float longestLine => 900f;

    protected override Vector2 leftOffset => default;

    public override void Init()
    {
        base.Init();
        m_imgBack = GetChild<Image>("ChatItem/Background");
    }

    public override void SetAlignStyle(AlignType align)
    {
        // Init has to come first, as it finds the image that is tinted here.
        base.SetAlignStyle(align);
        m_imgBack!.Color = align == AlignType.Left ? s_others : s_own;
    }
}
