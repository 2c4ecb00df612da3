namespace GameLogic.UI.Effects;

/// <summary>Destroys its object after some time, also while the game is paused.</summary>
public class DestroyForTime : Component
{
    /// <summary>Seconds of real time.</summary>
    public float DestroyTime = 0.1f;

    private double fStartTime;

    /// <summary>Lets the time begin again.</summary>
    public void Reset() => fStartTime = Time.Real;

    protected override void Start() => Reset();

    protected override void Update()
    {
        if (Time.Real - fStartTime > DestroyTime)
        {
            Destroy(SceneObject);
        }
    }
}
