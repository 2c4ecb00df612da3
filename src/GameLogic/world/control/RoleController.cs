using System.Numerics;

namespace GameLogic.Client;

/// <summary>Moves the hero: by himself, or as the player wants. Each way has a tree of its own.</summary>
public abstract class RoleController : Component
{
    private const string DESTINATION = "DestinationTarget";

    /// <summary>How quickly the hero turns to where he goes.</summary>
    private const float ROTATION_SPEED = 40f;

    protected Transform? sceneCamera;
    protected NavigationAgent? m_navMeshAgent;
    protected Player m_player = null!;
    protected bool m_isAutomatic;

    /// <summary>Where the stick is pushed, in the world.</summary>
    protected Vector3 m_inputVec;

    private SharedBool? m_sharedMoving;
    private bool m_isTreeLoading;
    private Vector3? m_waitingDestination;

    /// <summary>Whether a stick that is pushed half way lets the hero walk at half speed.</summary>
    public bool isUseAxisSpeed { get; set; }

    /// <summary>Multiplies the hero's speed while a stick moves him.</summary>
    public float offsetSpeed { get; set; } = 1f;

    /// <summary>Puts the hero on the floor near a place, and the camera behind him.</summary>
    public void SetPosition(Vector3 position)
    {
        Camera? camera = API.Camera.mainCamera;
        sceneCamera = camera == null ? null : camera.Transform;
        if (m_navMeshAgent != null)
        {
            m_navMeshAgent.UpdateRotation = m_navMeshAgent.UpdateUpAxis = true;
            m_navMeshAgent.Warp(position);
        }
        if (CameraController.exists)
        {
            CameraController.Ins.SetTarget(Transform);
        }
    }

    /// <summary>Tells the hero's tree where to go. While that is loading, the last destination waits for it.</summary>
    public void SetDestination(Vector3 position)
    {
        if (m_isTreeLoading)
        {
            m_waitingDestination = position;
        }
        else if (GetVariable(DESTINATION) is SharedVector3 destination)
        {
            destination.Value = position;
        }
    }

    /// <summary>Lets the hero act by himself.</summary>
    public void SetAuto()
    {
        m_isAutomatic = true;
        InitRoleAutoTree();
    }

    /// <summary>Gives the player control of the hero.</summary>
    public virtual void SetManual()
    {
    }

    public void InitRoleAutoTree() => LoadTree("BT_RoleAuto");

    public void InitRoleManualTree(string treeName) => LoadTree(treeName);

    /// <summary>Pushes the hero's agent where the stick is pushed; whether that changes his pace.</summary>
    public bool UpdateMovement()
    {
        Vector3 push = isUseAxisSpeed && m_inputVec.Length() <= 1f ? m_inputVec : Maths.Normalize(m_inputVec);
        Vector3 before = m_navMeshAgent!.Velocity;
        Vector3 velocity = push * m_player.unitProp.speedValue * offsetSpeed;
        m_navMeshAgent.Velocity = velocity;
        if (m_inputVec != Vector3.Zero)
        {
            Transform.Rotation = Maths.Slerp(Transform.Rotation, Maths.Look(m_inputVec, Transform.Rotation), Time.Delta * ROTATION_SPEED);
        }
        return velocity != before;
    }

    protected override void Awake()
    {
        m_player = GetComponent<Player>()!;
        m_navMeshAgent = GetComponent<NavigationAgent>();
    }

    protected override void FixedUpdate()
    {
        if (m_sharedMoving is not null && !m_isAutomatic && m_player.isCanMove)
        {
            m_sharedMoving.Value = UpdateMovement();
        }
    }

    private void LoadTree(string treeName)
    {
        m_isTreeLoading = true;
        // Added anew each time: a hero who leaves the game while a tree is loading loses all his listeners.
        m_player.RemoveEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnBehavitorFinishedHandler);
        m_player.AddEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnBehavitorFinishedHandler);
        m_player.LoadTree(treeName, null);
    }

    private void OnBehavitorFinishedHandler(VarStore varStore)
    {
        m_isTreeLoading = false;
        m_player.RemoveEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnBehavitorFinishedHandler);
        m_sharedMoving = GetVariable("Moving") as SharedBool;
        if (m_waitingDestination is { } destination)
        {
            m_waitingDestination = null;
            SetDestination(destination);
        }
    }

    private SharedVariable? GetVariable(string name) => m_player.behaviorTree == null ? null : m_player.behaviorTree.GetVariable(name);
}
