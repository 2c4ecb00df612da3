using System.Numerics;

namespace GameLogic.Screens;

/// <summary>What a unit has gained.</summary>
public class PlayerRestoreHp : BaseLoadHead
{
    public virtual void Load(string content, Transform? headTrans) => Load("PlayerRestoreHp", (int)AtkType.None, content, Follow(headTrans));

    public override void Load(string assetId, int atkType, string content, Vector3 worldPos) => LoadText(assetId, content, worldPos);

    public override void Destroy() => ObjectPoolEx<PlayerRestoreHp>.Release(this);
}
