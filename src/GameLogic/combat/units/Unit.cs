namespace GameLogic.Combat;

/// <summary>
/// A figure whom the game's rules know: the hero, partners, monsters and the people of the town. Skills, trees and screens
/// reach the figure through it.
/// </summary>
public partial class Unit : Component, IEventDispatcher
{
    /// <summary>The tree that was asked for is in place; carries the payload of <see cref="LoadTree"/>.</summary>
    public static readonly int BEHAVITOR_LOAD_COMPLETE = StringHash.Of("Behavitor_Load_Complete");

    /// <summary>A clip has ended, was replaced or was stopped; carries its name.</summary>
    public static readonly int ANIMATION_PLAY_COMPLETE = StringHash.Of("Animation_Play_Complete");

    private readonly EventDispatcher m_eventDispatcher = new();
    private readonly Dictionary<Slot, Transform> m_slotDic = [];
    private BehaviorTree? m_behaviorTree;
    private SimpleAnimationProxy? m_animation;

    /// <summary>The same as that of the server's unit. People of the town have one of their own.</summary>
    public virtual string unitId => "";

    /// <summary>The tree that was asked for last; empty for none.</summary>
    public string behaviorName { get; set; } = "";

    public BehaviorTree? behaviorTree => m_behaviorTree;

    /// <summary>Runs when the unit wakes, before its parts are looked up.</summary>
    public virtual void OnAwake()
    {
    }

    public virtual void OnStart()
    {
    }

    public virtual void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup)
    {
    }

    /// <summary>The place of the figure; none when it has no such place.</summary>
    public Transform? GetModelSlot(Slot slot) => m_slotDic.GetValueOrDefault(slot);

    public virtual void AddEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.AddEventListener(type, function);

    public virtual bool DispatchEvent(int eventId, VarStore? varStore) => m_eventDispatcher.DispatchEvent(eventId, varStore);

    public virtual bool HasEventListener(int type) => m_eventDispatcher.HasEventListener(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.RemoveEventListener(type, function);

    public virtual void RemoveEventListeners() => m_eventDispatcher.RemoveEventListeners();

    /// <summary>Ends the unit's events. Its object stays.</summary>
    public virtual void Destroy()
    {
        if (m_animation != null)
        {
            m_animation.RemoveEventListener(SimpleAnimationProxy.STATE_STOP, OnAimationStopHandler);
        }
        m_eventDispatcher.Destroy();
        ReleaseTree();
    }

    protected override void Awake()
    {
        OnAwake();
        m_animation = GetComponentInChildren<SimpleAnimationProxy>();
        if (m_animation != null)
        {
            m_animation.AddEventListener(SimpleAnimationProxy.STATE_STOP, OnAimationStopHandler);
        }
        m_behaviorTree = GetComponent<BehaviorTree>();
        foreach (ModelSlot place in SceneObject.GetComponentsInChildren<ModelSlot>(includeInactive: true))
        {
            m_slotDic.TryAdd(place.slot, place.Transform);
        }
    }

    protected override void Start() => OnStart();

    protected override void OnDestroy() => Destroy();

    private void OnAimationStopHandler(VarStore varStore) => DispatchEvent(ANIMATION_PLAY_COMPLETE, varStore.Clone());
}
