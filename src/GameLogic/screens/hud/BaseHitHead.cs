namespace GameLogic.Screens;

/// <summary>What a unit has lost, with a mark when the blow was a critical one.</summary>
public abstract class BaseHitHead(string assetId) : BaseLoadHead
{
    /// <param name="atkType">One of <see cref="AtkType"/>.</param>
    public void Load(int atkType, string content, Transform? headTrans) => Load(assetId, atkType, content, Follow(headTrans));
}
