/*
 * Fills one row of the mail list from a MailVo and reports a tap with the number of that mail.
 * Init finds the controls and keeps the template's text colours, which SetData needs to take the
 * grey back when the row goes from a read mail to an unread one. Data of another type leaves the
 * texts, the colours and the number as they were.
 */
using System.Globalization;

namespace GameLogic.Screens;

/// <summary>A mail in the list: bright until it is read, and with a sign while something waits in it.</summary>
public class MailCell : SharpScrollCell
{
    private const long HOUR = 3_600_000;

    private static readonly Color s_read = new(0.5f, 0.5f, 0.5f);

    private CImage? m_imgbackground;
    private CImage? m_imgIcon;
    private CImage? m_imgitemIcon;
    private CImage? m_imgnewIcon;
    private CTextMesh? m_txtTitle;
    private CTextMesh? m_txtDesc;
    private CTextMesh? m_txtTime;
    private CButton? m_btnBack;
    private long m_mailUid;

    // The template's own colours of the title, the text and the time.
    private (Color Title, Color Desc, Color Time) m_colors;

    public override void Init()
    {
        base.Init();
        m_imgbackground = GetChild<CImage>("background");
        m_imgIcon = GetChild<CImage>("Icon");
        m_imgitemIcon = GetChild<CImage>("itemIcon");
        m_imgnewIcon = GetChild<CImage>("newIcon");
        m_txtTitle = GetChild<CTextMesh>("title");
        m_txtDesc = GetChild<CTextMesh>("desc");
        m_txtTime = GetChild<CTextMesh>("time");
        // Has to happen before the first SetData, which may write the grey over these colours.
        m_colors = (m_txtTitle!.Color, m_txtDesc!.Color, m_txtTime!.Color);
        m_btnBack = BindButtonClick("background", OnClickBackHandler);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is not MailVo mail)
        {
            return;
        }
        // Both states are written out each time, since the row may have shown a mail in the other
        // state before.
        m_imgbackground!.SetGray(mail.markRead);
        m_imgIcon!.SetGray(mail.markRead);
        m_imgnewIcon!.SetGray(mail.markRead);
        m_txtTitle!.Color = mail.markRead ? s_read : m_colors.Title;
        m_txtDesc!.Color = mail.markRead ? s_read : m_colors.Desc;
        m_txtTime!.Color = mail.markRead ? s_read : m_colors.Time;
        m_mailUid = mail.uniqueId;
        UGUIUtility.SetActive(m_imgnewIcon, !mail.markRead);
        UGUIUtility.SetActive(m_imgitemIcon, mail.hasGift);
        m_txtTitle.text = RichText.Escape(mail.title);
        // Line breaks become spaces, so the preview runs on as one piece of text.
        m_txtDesc.text = RichText.Escape(mail.desc.ReplaceLineEndings(" "));
        // Whole hours, cut off toward zero: 5,400,000 ms left give 1, and anything under an hour
        // gives 0.
        int hours = (int)((mail.endTime - API.Timer.serverMilliSecond) / HOUR);
        m_txtTime.text = API.Text.GetUIString("MailPanel_SurplusTime", [hours.ToString(CultureInfo.InvariantCulture)]);
    }

    public override void Destroy()
    {
        UnBindButtonClick(m_btnBack, OnClickBackHandler);
        base.Destroy();
    }

    private void OnClickBackHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddInt64(m_mailUid));
}
