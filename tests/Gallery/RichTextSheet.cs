using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Rich text, and its links as touches find them.</summary>
internal sealed class RichTextSheet : Sheet
{
    protected override void Draw()
    {
        Paper paper = new();
        Show(paper, 220f, "Styles",
            "<b>Bold</b>, <u>underlined</u>, <b><u>both</u></b>, <color=#4FA3E0>magic</color>, <color=#F0B93A>rare</color>, <color=#EE6A3B>unique</color>, "
            + "<size=56>large</size> and <size=28>small</size>. <b>粗体</b>、<u>下划线</u>、<color=#7BE0A2>颜色</color>和<size=56>大小</size>。");
        Show(paper, 150f, "Pictures", "Costs <sprite=CommonUI/Star> 40, <size=56><sprite=CommonUI/Lock> large</size> and <size=28>small <sprite=CommonUI/Plus></size>。需要 <sprite=CommonUI/Star>。");
        Show(paper, 150f, "Pieces that stay together", "A price like <nobr>1\u00A0200\u00A0gold coins</nobr> is not torn apart, and neither is <nobr>the name of a place</nobr> that comes later.");
        Show(paper, 150f, "What is no tag is text", "a < b, 3 > 2, <i>unknown</i>, <color=quick>no colour</color>, closed but never opened</b>, <b>opened but never closed");
        RichText chat = Show(paper, 200f, "Links; the dots are touches that hit one",
            "<b>Nila:</b> I found <link=7,12><color=#EE6A3B><u>[Crown of the Sun Disc]</u></color></link> in the third room! "
            + "<link=7,13><color=#4FA3E0><u>[沙丘之刃]</u></color></link> 谁要？");
        for (float x = -500f; x < 500f; x += 20f)
        {
            for (float y = -95f; y < 100f; y += 20f)
            {
                string? link = chat.LinkAt(new Vector2(x, y));
                if (link is not null)
                {
                    Paper.Box(chat.Transform, x + 502f, 98f - y, 4f, 4f, link == "7,12" ? "#FFFFFF" : "#7BE0A2");
                }
            }
        }
        Shoot();
    }

    private static RichText Show(Paper paper, float height, string caption, string content)
    {
        RichText text = Paper.Write<RichText>(paper.Row(height, caption), 0f, 0f, 1008f, height, content);
        text.Alignment = Align.TopLeft;
        return text;
    }
}
