namespace GameLogic.Client;

/// <summary>Masks forbidden words in a text, on another thread.</summary>
public class FilterTxtJob : ThreadJob, IPool
{
    private string m_text = "";

    /// <summary>The text as it was.</summary>
    public string text => m_text;

    /// <summary>The masked text; empty until it is ready, and when the filter has failed.</summary>
    public string result { get; set; } = "";

    public void Check(string txt)
    {
        m_text = txt;
        ThreadPools.Ins.Push(this);
    }

    public override State Execute()
    {
        result = API.Text.GetFilterValue(m_text);
        return State.Succeed;
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate() => m_text = result = "";

    public virtual void Recycle() => RemoveEventListeners();
}
