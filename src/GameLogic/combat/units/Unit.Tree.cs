namespace GameLogic.Combat;

public partial class Unit
{
    /// <summary>The request for the present tree.</summary>
    private AssetInfo? m_treeRequest;

    /// <summary>
    /// Lets the unit act by the tree with this short name and raises <see cref="BEHAVITOR_LOAD_COMPLETE"/> when it is in place: inside this
    /// call when it is there already, or when the unit does not act by trees. The payload belongs to the event.
    /// </summary>
    public virtual void LoadTree(string behaviorName, VarStore? varStore)
    {
        if (m_behaviorTree == null || (behaviorName == this.behaviorName && m_behaviorTree.Asset != null))
        {
            DispatchEvent(BEHAVITOR_LOAD_COMPLETE, varStore);
            return;
        }
        this.behaviorName = behaviorName;
        API.Asset.LoadAssetAsync(behaviorName, false, OnLoadTreeFinished, varStore);
    }

    private void OnLoadTreeFinished(EngineObject? asset, string fileName, VarStore? varStore)
    {
        AssetInfo? request = BundleAssetCache.GetAsset(fileName);
        if (m_behaviorTree == null || fileName != API.Asset.GetPath(behaviorName))
        {
            // The unit has gone, or somebody has asked for another tree meanwhile.
            AssetHelper.Release(request);
            varStore?.Destroy();
            return;
        }
        TreeAsset? tree = asset as TreeAsset;
        m_behaviorTree.Asset = tree;
        ReleaseTree();
        m_treeRequest = request;
        if (tree != null)
        {
            DispatchEvent(BEHAVITOR_LOAD_COMPLETE, varStore);
        }
    }

    private void ReleaseTree()
    {
        AssetHelper.Release(m_treeRequest);
        m_treeRequest = null;
    }
}
