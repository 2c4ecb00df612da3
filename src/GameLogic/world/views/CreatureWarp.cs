namespace GameLogic.Client;

/// <summary>The figure of somebody who acts by himself: a monster or a partner. From the pool it comes switched off.</summary>
public abstract class CreatureWarp : ObjectWarp
{
    public BehaviorTree behaviorTree { get; private set; } = null!;

    public NavigationAgent agent { get; private set; } = null!;

    public abstract DynamicUnit unit { get; }

    public override void Instance()
    {
        behaviorTree = GetComponent<BehaviorTree>()!;
        agent = GetComponent<NavigationAgent>()!;
        unit.Enabled = agent.Enabled = false;
    }

    public override void Allocate() => unit.Reset();

    public override void Recycle()
    {
        SetBehavitor(false);
        SetActive(false);
    }

    public void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup) => unit.Init(prop, dynamicProp, skillGroup);

    /// <summary>Lets the unit take part in the world or not. Its object is active anyway.</summary>
    public void SetActive(bool active) => behaviorTree.Enabled = unit.Enabled = agent.Enabled = active;

    /// <summary>Starts or stops the tree.</summary>
    public void SetBehavitor(bool active)
    {
        if (active)
        {
            behaviorTree.Run();
        }
        else
        {
            behaviorTree.Stop();
        }
    }
}
