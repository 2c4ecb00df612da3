namespace GameLogic.UI.Kit;

/// <summary>Lets any number of numbers rise from the same place.</summary>
public class FlowNumEffect : Component
{
    private readonly Stack<FlowNumText> m_idle = new();

    /// <summary>What the numbers are copies of.</summary>
    public FlowNumText? Template { get; set; }

    public void Flow(long number)
    {
        if (!m_idle.TryPop(out FlowNumText? text))
        {
            text = SceneObject.Instantiate(Template!.SceneObject, Transform).GetComponent<FlowNumText>()!;
            text.SceneObject.SetActive(true);
        }
        text.Flow(number, () => m_idle.Push(text));
    }
}
