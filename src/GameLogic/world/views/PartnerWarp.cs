namespace GameLogic.Client;

/// <summary>The figure of somebody at the hero's side.</summary>
public class PartnerWarp : ObjectWarp
{
    public Partner partner { get; private set; } = null!;

    public BehaviorTree behaviorTree { get; private set; } = null!;

    public NavigationAgent agent { get; private set; } = null!;

    public override void Instance()
    {
        partner = SceneObject.AddComponent<Partner>();
        behaviorTree = GetComponent<BehaviorTree>()!;
        agent = GetComponent<NavigationAgent>()!;
        partner.Enabled = agent.Enabled = false;
    }

    public override void Allocate() => partner.Reset();

    public override void Recycle()
    {
        partner.RemoveEventListeners();
        SetBehavitor(false);
        SetActive(false);
    }

    public void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup) => partner.Init(prop, dynamicProp, skillGroup);

    /// <summary>Lets the partner be somebody in the world. His object is active anyway.</summary>
    public void SetActive(bool active) => behaviorTree.Enabled = partner.Enabled = agent.Enabled = active;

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
