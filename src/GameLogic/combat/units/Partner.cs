namespace GameLogic.Combat;

/// <summary>Somebody whom the hero has called to his side for a while.</summary>
public class Partner : Frendly
{
    public int partnerId { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        partnerId = 1;
        SceneObject.Layer = GameLayerDefine.LAYER_PARTNER;
    }
}
