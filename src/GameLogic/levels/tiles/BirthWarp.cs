namespace GameLogic.Client;

/// <summary>A point at which the monsters of a room appear, as its tree says. The tree runs while the point is in use.</summary>
public class BirthWarp : ObjectWarp
{
    private BehaviorTree? m_behaviorTree;

    public BehaviorTree? behaviorTree => m_behaviorTree;

    /// <summary>The room for which the monsters are.</summary>
    public int gateIndex { get; set; }

    public override void Instance() => m_behaviorTree = GetComponent<BehaviorTree>();

    public override void Allocate()
    {
        base.Allocate();
        if (m_behaviorTree != null)
        {
            m_behaviorTree.Enabled = true;
            m_behaviorTree.Run();
        }
    }

    public override void Recycle()
    {
        base.Recycle();
        if (m_behaviorTree != null)
        {
            m_behaviorTree.Enabled = false;
            m_behaviorTree.Stop();
        }
    }
}
