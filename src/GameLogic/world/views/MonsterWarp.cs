namespace GameLogic.Client;

/// <summary>A monster's figure.</summary>
public class MonsterWarp : ObjectWarp
{
    private const float FADE_SECONDS = 0.5f;

    private readonly List<Renderer> m_renderers = [];

    public Monster monster { get; private set; } = null!;

    public BehaviorTree behaviorTree { get; private set; } = null!;

    public NavigationAgent agent { get; private set; } = null!;

    public override void Instance()
    {
        monster = SceneObject.AddComponent<Monster>();
        behaviorTree = GetComponent<BehaviorTree>()!;
        agent = GetComponent<NavigationAgent>()!;
        SceneObject.GetComponentsInChildren(m_renderers, includeInactive: true);
        monster.Enabled = agent.Enabled = false;
    }

    public override void Allocate()
    {
        monster.Reset();
        monster.Play();
    }

    public override void Recycle()
    {
        monster.Pause();
        SetBehavitor(false);
        SetActive(false);
    }

    public void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup) => monster.Init(prop, dynamicProp, skillGroup);

    /// <summary>Lets the monster be somebody in the world. Its object is active anyway.</summary>
    public void SetActive(bool active) => behaviorTree.Enabled = monster.Enabled = agent.Enabled = active;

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

    /// <summary>Fades the monster in.</summary>
    public void Show() => throw new NotImplementedException();
}
