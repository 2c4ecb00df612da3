namespace GameLogic.Combat;

public partial class Unit
{
    /// <summary>
    /// Lets the unit act by the tree with this short name and raises <see cref="BEHAVITOR_LOAD_COMPLETE"/> when it is in place: inside this
    /// call when it is there already, or when the unit does not act by trees. The payload belongs to the event.
    /// </summary>
    public virtual void LoadTree(string behaviorName, VarStore? varStore)
    {
        if (m_behaviorTree == null || behaviorName == this.behaviorName)
        {
            DispatchEvent(BEHAVITOR_LOAD_COMPLETE, varStore);
            return;
        }
        this.behaviorName = behaviorName;
        API.Asset.LoadAssetAsync(behaviorName, false, OnLoadTreeFinished, varStore);
    }

    private void OnLoadTreeFinished(EngineObject? asset, string fileName, VarStore varStore)
    {
        if (m_behaviorTree == null)
        {
            return;
        }
        m_behaviorTree.Asset = asset as TreeAsset;
        if (m_behaviorTree.Asset != null)
        {
            DispatchEvent(BEHAVITOR_LOAD_COMPLETE, varStore);
        }
    }
}
