namespace GameLogic.UI.Kit;

/// <summary>A whole number.</summary>
public class NumText : CText
{
    private long m_Number;

    public long Number
    {
        get => m_Number;
        set
        {
            m_Number = value;
            text = StringUtils.ToStringNonAlloc(value);
        }
    }
}
