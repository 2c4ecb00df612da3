namespace GameLogic.Combat;

/// <summary>What units use of a figure's <see cref="AnimationPlayer"/>, which tells them the ends of clips by an event.</summary>
public class SimpleAnimationProxy : Component
{
    /// <summary>A clip has ended, was replaced or was stopped; carries its name.</summary>
    public static readonly int STATE_STOP = StringHash.Of("State_Stop");

    private readonly EventDispatcher m_eventDispatcher = new();
    private AnimationPlayer? m_player;

    public bool isPlaying => player.IsPlaying;

    /// <summary>Whether a clip plays that ends by itself.</summary>
    public bool isPlayingToEnd => player.Current is { Loops: false };

    /// <summary>The clip that plays now; empty for none.</summary>
    public string animationName => player.Current?.Name ?? "";

    /// <summary>How many seconds of it have been played.</summary>
    public float animationTime => player.Current?.Time ?? 0f;

    private AnimationPlayer player
    {
        get
        {
            if (m_player == null)
            {
                m_player = SceneObject.GetOrAddComponent<AnimationPlayer>();
                m_player.Stopped += name => m_eventDispatcher.DispatchEvent(STATE_STOP, VarStore.CreateVarStore().AddString(name));
            }
            return m_player;
        }
    }

    public void Play() => player.Play();

    public void Play(string stateName) => player.Play(stateName);

    public void CrossFade(string stateName, float fadeLength) => player.CrossFade(stateName, fadeLength);

    public void Stop() => player.Stop();

    public bool IsPlaying(string stateName) => GetState(stateName) is { IsPlaying: true };

    public bool IsLoop(string stateName) => GetState(stateName) is { Loops: true };

    /// <summary>The clip's state; null when the figure has no such clip.</summary>
    public AnimationState? GetState(string stateName) => player.GetState(stateName);

    public void AddEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.AddEventListener(type, function);

    public void RemoveEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.RemoveEventListener(type, function);

    protected override void Awake() => _ = player;
}
