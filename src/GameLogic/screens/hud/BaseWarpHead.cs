using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A head that shows a <see cref="HUDWarp"/>.</summary>
public class BaseWarpHead : BaseHead
{
    protected Vector3 m_worldPos;
    protected HUDWarp? m_objectWarp;

    public override Vector3 postion3D => m_worldPos;

    public override Vector2 postion2D
    {
        get => m_objectWarp!.rectTransform.AnchoredPosition;
        set => m_objectWarp!.rectTransform.AnchoredPosition = value;
    }

    public override void Recycle() => GiveBack(ref m_objectWarp);
}
