namespace GameLogic.Combat;

public class Monster : DynamicUnit
{
    /// <summary>Whether a hit has landed that its tree has not answered yet.</summary>
    public bool damageActive { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        SceneObject.Layer = GameLayerDefine.LAYER_MONSTER;
    }
}
