namespace GameLogic.Server;

/// <summary>Carries out one report of hits, and ends with that.</summary>
public class ServerFragmentBase : EventDispatcher, IPool
{
    /// <summary>The fragment has ended; carries it.</summary>
    public static readonly int FRAGMENT_LIFETIME_END = StringHash.Of("Fragment_LifeTime_End");

    protected ServerSkillBase m_skillData = null!;

    public void Init(ServerSkillBase skillData, VarStore varStore) => m_skillData = skillData;

    public virtual void Execute(VarStore varStore) => DispatchEvent(FRAGMENT_LIFETIME_END, VarStore.CreateVarStore().AddObject(this));
}

public class ServerHurtFragmentBase : ServerFragmentBase
{
}
