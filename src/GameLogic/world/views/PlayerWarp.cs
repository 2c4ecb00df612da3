using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero's figure.</summary>
public class PlayerWarp : ObjectWarp
{
    private BehaviorTree? m_behaviorTree;
    private NavigationAgent m_agent = null!;
    private RoleController m_roleController = null!;

    public Player player { get; set; } = null!;

    public UnitProp unitProp => player.unitProp;

    public UsedSkillGroup skillGroup => player.skillGroup;

    public override void Instance()
    {
        player = GetComponent<Player>()!;
        m_behaviorTree = GetComponent<BehaviorTree>();
        m_agent = GetComponent<NavigationAgent>()!;
        m_agent.Enabled = false;
        m_roleController = SceneObject.AddComponent<RoleClickController>();
    }

    public override void Recycle() => SetActive(false);

    public void Load(PlayerProp roleProp, DynamicProp dyProp, UsedSkillGroup skillGroup) => player.Init(roleProp, dyProp, skillGroup);

    /// <summary>Shows the hero, who then can act, or hides him.</summary>
    public void SetActive(bool active)
    {
        SceneObject.SetActive(active);
        if (m_behaviorTree != null)
        {
            m_behaviorTree.Enabled = active;
        }
        m_agent.Enabled = active;
        m_roleController.Enabled = active;
    }

    public void BehaviorStart()
    {
        if (m_behaviorTree != null)
        {
            m_behaviorTree.Run();
        }
    }

    public void BehaviorStop()
    {
        if (m_behaviorTree != null)
        {
            m_behaviorTree.Stop();
        }
    }

    public void SetReset() => player.ResetHp();

    /// <summary>Gives the player control of the hero, or lets the hero act by himself.</summary>
    public void SetOperator(bool manual)
    {
        if (manual)
        {
            m_roleController.SetManual();
        }
        else
        {
            m_roleController.SetAuto();
        }
    }

    public void SetPosition(Vector3 position) => m_roleController.SetPosition(position);

    public void SetDestination(Vector3 position) => m_roleController.SetDestination(position);
}
