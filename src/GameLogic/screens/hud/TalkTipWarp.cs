using GameLayerDefine = GameLogic.UI.GameLayerDefine;

namespace GameLogic.Screens;

/// <summary>The object of a bubble, from its pool.</summary>
public class TalkTipWarp : ObjectWarp
{
    public RectTransform rectTransform { get; private set; } = null!;

    public override void Instance()
    {
        base.Instance();
        rectTransform = (RectTransform)Transform;
    }

    public override void Allocate()
    {
        base.Allocate();
        GameObjectUtils.SetLayer(SceneObject, GameLayerDefine.LAYER_UI);
    }

    public override void Recycle()
    {
        base.Recycle();
        GameObjectUtils.SetLayer(SceneObject, GameLayerDefine.LAYER_HIDEUI);
    }
}
