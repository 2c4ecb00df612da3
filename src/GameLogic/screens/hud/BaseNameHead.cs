using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A label, which stays until its owner takes it away.</summary>
public class BaseNameHead : BaseHead
{
    protected Vector3 m_worldPos;
    protected HUDNameWarp? m_objectWarp;

    public override Vector3 postion3D => m_worldPos;

    public override Vector2 postion2D
    {
        get => m_objectWarp!.rectTransform.AnchoredPosition;
        set => m_objectWarp!.rectTransform.AnchoredPosition = value;
    }

    public virtual void Load(string assetId, string content, Vector3 worldPos)
    {
        m_worldPos = worldPos;
        m_objectWarp = Take<HUDNameWarp>(assetId);
        if (m_objectWarp != null)
        {
            m_objectWarp.textMesh.Content = content;
        }
    }

    public override void Recycle() => GiveBack(ref m_objectWarp);
}
