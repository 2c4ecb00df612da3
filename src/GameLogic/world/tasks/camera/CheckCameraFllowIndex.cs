using System.Globalization;
using System.Numerics;

namespace GameLogic.Client;

/// <summary>Whether somebody is near, and the camera does not follow in the way with this number yet.</summary>
public class CheckCameraFllowIndex : ConditionTask
{
    private Transform? m_targetTrans;
    private CameraController? m_controller;

    public SharedSceneObject targetObj { get; set; } = new();

    public SharedInt index { get; set; } = new();

    public float Distance { get; set; }

    protected override void OnAwake()
    {
        m_targetTrans = targetObj.Value == null ? null : targetObj.Value.Transform;
        m_controller = Camera.Main == null ? null : Camera.Main.GetComponent<CameraController>();
        if (!index.IsBound)
        {
            LogUtils.Error("CheckCameraFllowIndex::OnAwake Index is None.");
        }
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_targetTrans == null || m_controller == null)
        {
            return TreeStatus.Failure;
        }
        float distance = Vector3.Distance(m_targetTrans.Position, Transform.Position);
        bool isNear = distance < Distance;
        if (IsLogging)
        {
            LogUtils.Log("OnUpdate Distance = ", distance.ToString("F5", CultureInfo.InvariantCulture), " state = ", isNear.ToString(), " index = ", index.Value.ToString(CultureInfo.InvariantCulture));
        }
        return m_controller.index != index.Value && isNear ? TreeStatus.Success : TreeStatus.Failure;
    }
}
