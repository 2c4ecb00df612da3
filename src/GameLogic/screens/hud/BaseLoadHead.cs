using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A floating text: it plays once and then removes itself.</summary>
public class BaseLoadHead : BaseWarpHead
{
    private readonly Action m_playComplete;
    private Transform? m_headTrans;
    private ObjectWarp? m_view;
    private Unit? m_unit;

    public BaseLoadHead() => m_playComplete = PlayComplete;

    /// <summary>Whom the text follows; empty for nobody.</summary>
    public string unitUid { get; set; } = "";

    /// <summary>Follows the unit while it is there, and stays where it was last.</summary>
    public override Vector3 postion3D => m_worldPos = IsThere ? m_headTrans!.Position : m_worldPos;

    // A figure may have gone to its pool, and may even have come back as somebody else.
    private bool IsThere => m_headTrans != null && (m_view == null || !m_view.invalid) && (m_unit == null || m_unit.unitId == unitUid);

    /// <param name="atkType">One of <see cref="AtkType"/>.</param>
    public virtual void Load(string assetId, int atkType, string content, Vector3 worldPos)
    {
        LoadText(assetId, content, worldPos);
        if (m_objectWarp != null && m_objectWarp.image != null)
        {
            m_objectWarp.image.SceneObject.SetActive((AtkType)atkType is AtkType.Crit or AtkType.CritDead);
        }
    }

    /// <summary>Begins to play.</summary>
    public void Show()
    {
        if (m_objectWarp != null)
        {
            m_objectWarp.Play(m_playComplete);
        }
    }

    /// <summary>Waits unseen.</summary>
    public void Hide()
    {
        if (m_objectWarp != null)
        {
            m_objectWarp.Stop();
        }
    }

    public virtual void PlayComplete() => HUDManager.Ins.Remove(uniqueId);

    public override void Recycle()
    {
        base.Recycle();
        m_headTrans = null;
        m_view = null;
        m_unit = null;
        unitUid = "";
    }

    protected void LoadText(string assetId, string content, Vector3 worldPos)
    {
        m_worldPos = worldPos;
        m_objectWarp = Take<HUDWarp>(assetId);
        if (m_objectWarp != null)
        {
            m_objectWarp.textMesh.Content = content;
        }
    }

    /// <summary>Notes whom to follow, and returns where he is.</summary>
    protected Vector3 Follow(Transform? headTrans)
    {
        if (headTrans == null)
        {
            return Vector3.Zero;
        }
        m_headTrans = headTrans;
        m_view = headTrans.GetComponentInParent<ObjectWarp>();
        m_unit = headTrans.GetComponentInParent<Unit>();
        unitUid = m_unit == null ? "" : m_unit.unitId;
        return headTrans.Position;
    }
}
