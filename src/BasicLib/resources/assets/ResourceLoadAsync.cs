namespace Velmora.BasicLib.Assets;

/// <summary>Loads of packaged assets that take longer than a frame. Requests for one asset share its load.</summary>
public class ResourceLoadAsync
{
    private readonly List<LoadingInfo> m_mWaitContext = [];

    public AsyncOperation Load(string filename, AssetCallback? assetcall, VarStore? varStore)
    {
        LoadingInfo? loading = m_mWaitContext.Find(waiting => waiting.strFileName == filename);
        if (loading is null)
        {
            loading = new LoadingInfo(filename) { resReq = Resources.LoadAsync(filename) };
            m_mWaitContext.Add(loading);
        }
        loading.Waiting.Add((assetcall, varStore));
        return loading.resReq!;
    }

    /// <summary>Hands over what has arrived since the last frame.</summary>
    public void Update()
    {
        // What the callbacks ask for belongs to the next frame.
        for (int i = 0, left = m_mWaitContext.Count; left > 0 && i < m_mWaitContext.Count; left--)
        {
            LoadingInfo loading = m_mWaitContext[i];
            if (loading.resReq!.IsDone)
            {
                m_mWaitContext.RemoveAt(i);
                Finish(loading);
            }
            else
            {
                i++;
            }
        }
    }

    /// <summary>Forgets all that is under way.</summary>
    public void UnLoad() => m_mWaitContext.Clear();

    private static void Finish(LoadingInfo loading)
    {
        AssetInfo? info = BundleAssetCache.SetAsset(loading.strFileName, loading.resReq!.Asset);
        if (info is null)
        {
            return;
        }
        if (info.IsRelease())
        {
            // All requests were released meanwhile.
            BundleAssetCache.UnloadAsset(info);
            return;
        }
        if (!info.IsAssetReady() && Define.IsEditor)
        {
            LogUtils.Error("ResourceLoadAsync::CheckAssetLoaded fileName = ", loading.strFileName, " asset is null.");
        }
        try
        {
            foreach ((AssetCallback? callback, VarStore? varStore) in loading.Waiting)
            {
                callback?.Invoke(info.assetObject, loading.strFileName, varStore!);
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("CheckAssetLoaded : ", failure.ToString());
        }
    }
}
