namespace GameLogic.Client;

/// <summary>Asks the camera's tree for a move. Payload of every move: Curve, float seconds, float delay, then what the move itself needs.</summary>
public abstract class CameraEventBase : ActionTask
{
    private BehaviorTree? m_behaviorTree;

    protected Camera? m_camera;

    /// <summary>How the move goes on from 0 to 1.</summary>
    public Curve animationCurve { get; set; } = Ramp;

    public float duration { get; set; } = 1f;

    public float delayTime { get; set; }

    protected static Curve Ramp { get; } = new(new CurveKey(0f, 0f, 0f, 1f), new CurveKey(1f, 1f, 1f, 0f));

    protected override void OnAwake()
    {
        m_camera = API.Camera.mainCamera;
        m_behaviorTree = m_camera == null ? null : m_camera.GetComponent<BehaviorTree>();
    }

    protected VarStore CreateStore(Curve curve) => VarStore.CreateVarStore().AddObject(curve).AddFloat(duration).AddFloat(delayTime);

    protected void Send(string eventName, VarStore store)
    {
        // While the camera carries out such a move, it takes no other one.
        if (m_behaviorTree == null || !m_behaviorTree.SendEvent(eventName, store))
        {
            store.Destroy();
        }
    }
}
