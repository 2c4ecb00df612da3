using System.Numerics;

namespace GameLogic.Combat;

/// <summary>The parameters of one fragment, as its class understands them.</summary>
public abstract class Params : IPool
{
    private GlobalParams m_globalParams = null!;
    private int m_index;

    /// <param name="index">The fragment's place in its segment.</param>
    public void Load(int index, GlobalParams globleParams) => (m_index, m_globalParams) = (index, globleParams);

    /// <summary>Reads all values anew, as the assist skills make them.</summary>
    public abstract void Resolve();

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle()
    {
    }

    // The fragment's own values, by their places between the dashes.

    protected bool GetBool(string key, int position, bool defaultValue) => m_globalParams.GetBool(m_index, key, position, defaultValue);

    protected int GetInt(string key, int position, int defaultValue) => m_globalParams.GetInt(m_index, key, position, defaultValue);

    protected float GetFloat(string key, int position, float defaultValue) => m_globalParams.GetFloat(m_index, key, position, defaultValue);

    protected string GetString(string key, int position) => m_globalParams.GetString(m_index, key, position);

    protected Vector3 GetVector3(string key, int position) => m_globalParams.GetVector3(m_index, key, position);

    // From the segment's blackboard. The first five warn of a missing key.

    protected bool GetGlobalBool(string key, bool defaultValue) => m_globalParams.GetGlobalBool(key, defaultValue);

    protected int GetGlobalInt(string key, int defaultValue) => m_globalParams.GetGlobalInt(key, defaultValue);

    protected float GetGlobalFloat(string key, float defaultValue) => m_globalParams.GetGlobalFloat(key, defaultValue);

    protected string GetGlobalString(string key) => m_globalParams.GetGlobalString(key);

    protected Vector3 GetGlobalVector3(string key) => m_globalParams.GetGlobalVector3(key);

    protected bool TryGetGlobalBool(string key, bool defaultValue) => m_globalParams.TryGetGlobalBool(key, defaultValue);

    protected int TryGetGlobalInt(string key, int defaultValue) => m_globalParams.TryGetGlobalInt(key, defaultValue);

    protected float TryGetGlobalFloat(string key, float defaultValue) => m_globalParams.TryGetGlobalFloat(key, defaultValue);

    protected string TryGetGlobalString(string key) => m_globalParams.TryGetGlobalString(key);

    protected Vector3 TryGetGlobalVector3(string key) => m_globalParams.TryGetGlobalVector3(key);
}
