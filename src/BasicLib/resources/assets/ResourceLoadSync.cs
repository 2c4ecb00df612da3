namespace Velmora.BasicLib.Assets;

/// <summary>A queue of requests for assets. Whoever has the time to load them takes them out, one after the other.</summary>
[TMonoSingleton("SyncLoad", dontDestroy = true)]
public class ResourceLoadSync : SinglerMono<ResourceLoadSync>
{
    /// <summary>Receives the asset, null when there is none, and what came with the request.</summary>
    public delegate void OnResourceLoadCallBack(string filename, EngineObject? o, AssetCallback? assetcall, VarStore? varStore);

    public static new ResourceLoadSync Instance => Ins;

    public Queue<SyncLoadUnit> m_mWaitSyncLoadUni { get; } = new();

    public void Load(string filename, OnResourceLoadCallBack? Localcallback, AssetCallback? assetcall, VarStore? varStore)
    {
        SyncLoadUnit unit = SyncLoadUnit.CreateVar();
        unit.strFileName = filename;
        unit.callback = Localcallback;
        unit.assetcall = assetcall;
        unit.varStore = varStore;
        m_mWaitSyncLoadUni.Enqueue(unit);
    }

    /// <summary>A request. Whoever has loaded its asset calls it, and then gives it back.</summary>
    public class SyncLoadUnit
    {
        private static readonly ObjectPool<SyncLoadUnit> s_mVarStores = new(null, static unit => unit.Clear());

        public string strFileName = "";
        public OnResourceLoadCallBack? callback;
        public AssetCallback? assetcall;
        public VarStore? varStore;

        public static SyncLoadUnit CreateVar() => s_mVarStores.Get();

        public static void CollectVar(SyncLoadUnit unit) => s_mVarStores.Release(unit);

        public void Call(EngineObject? o) => callback?.Invoke(strFileName, o, assetcall, varStore);

        public void Destroy() => CollectVar(this);

        public void Clear()
        {
            callback = null;
            assetcall = null;
            varStore = null;
        }
    }
}
