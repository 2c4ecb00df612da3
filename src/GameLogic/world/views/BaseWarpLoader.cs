namespace GameLogic.Client;

/// <summary>Loads a template and makes its pool, so that the first views of a scene cost no frame. Each kind of view has its own.</summary>
public abstract class BaseWarpLoader : ResLoader
{
    private int m_maxCount;
    private int m_initCount;

    /// <summary>How many copies the pool keeps, and how many of them it makes at once.</summary>
    public void PreLoad(int maxCount, int initCount) => (m_maxCount, m_initCount) = (maxCount, initCount);

    public override void Start()
    {
        if (PoolMgr.Ins.Has(StringHash.Of(assetPath)))
        {
            DispatchComplete();
        }
        else
        {
            base.Start();
        }
    }

    /// <summary>Makes the pool: calls the other form with the kind of view.</summary>
    protected abstract void MakePool(SceneObject template);

    protected void MakePool<T>(SceneObject template) where T : ObjectWarp => PoolMgr.Ins.PreLoad<T>(StringHash.Of(assetPath), template, m_maxCount, m_initCount);

    protected override void LoadAsseCallBack(EngineObject? oAsset, string strSerializerName, VarStore varStore)
    {
        if (oAsset is SceneObject { IsDestroyed: false } template)
        {
            MakePool(template);
        }
        base.LoadAsseCallBack(oAsset, strSerializerName, varStore);
    }
}
