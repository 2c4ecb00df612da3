using System.Numerics;

namespace GameLogic.Client;

/// <summary>An effect from its pool. It goes back by itself after a while, unless its owner wants to do that.</summary>
public class EffectWarp : ObjectWarp
{
    private EffectWatcher? m_effectWatcher;
    private bool m_isAutoDestroy = true;
    private float m_startTime;
    private bool m_destroied;

    /// <summary>Real seconds until the effect goes back.</summary>
    public float destroyTime { get; set; } = 1f;

    public override void Instance() => m_effectWatcher = GetComponent<EffectWatcher>();

    public override void Allocate()
    {
        if (m_effectWatcher != null)
        {
            m_effectWatcher.ResetEffect();
        }
        m_startTime = (float)Time.Real;
        m_destroied = false;
        Enabled = true;
    }

    public override void Recycle()
    {
        Enabled = false;
        if (m_effectWatcher != null)
        {
            m_effectWatcher.Stop();
        }
    }

    /// <summary>Leaves the return to the owner, for good: also whoever gets the effect from the pool later has to give it back.</summary>
    public void MaunalDestroy() => m_isAutoDestroy = false;

    public void Show()
    {
        SceneObject.Layer = GameLayerDefine.LAYER_EFFECT;
        Transform.LocalScale = Vector3.One;
    }

    public void Hide()
    {
        SceneObject.Layer = GameLayerDefine.LAYER_HIDE;
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void Update()
    {
        if (!m_isAutoDestroy || m_destroied || (float)Time.Real - m_startTime <= destroyTime)
        {
            return;
        }
        m_destroied = true;
        this.Return();
    }
}
