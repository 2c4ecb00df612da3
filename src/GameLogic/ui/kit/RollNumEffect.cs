namespace GameLogic.UI.Kit;

/// <summary>A number that counts to its new value.</summary>
public class RollNumEffect : NumText
{
    private const float SECONDS = 0.5f;

    private Tween m_rolling;

    public void RollTo(long number)
    {
        m_rolling.Kill();
        m_rolling = Tween.To(this, static target => target.Number, static (target, value) => target.Number = value, number, SECONDS);
    }
}
