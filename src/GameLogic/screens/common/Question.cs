namespace GameLogic.Screens;

/// <summary>
/// What a screen asks before it does something that cannot be undone. Hasty taps ask only once, and after <see cref="Drop"/>
/// no answer does anything.
/// </summary>
public sealed class Question
{
    private object? m_subject;
    private int m_drops;

    /// <param name="subject">What the question is about. Nothing happens while the player is being asked about the same.</param>
    /// <param name="sure">Runs when the player agrees.</param>
    public void Ask(object subject, string text, Action sure)
    {
        // The subject alone does not tell: the box may have been closed without an answer.
        if (subject.Equals(m_subject) && API.CommonUI.isAsking)
        {
            return;
        }
        m_subject = subject;
        int drops = m_drops;
        API.CommonUI.ShowMsgBox(text, (int)PopWindowType.Both, _ => Answer(sure), null, _ => Answer(null));

        void Answer(Action? act)
        {
            if (drops == m_drops)
            {
                m_subject = null;
                act?.Invoke();
            }
        }
    }

    /// <summary>Lets no answer count any more, because the screen has closed.</summary>
    public void Drop()
    {
        m_subject = null;
        m_drops++;
    }
}
