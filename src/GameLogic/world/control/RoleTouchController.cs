namespace GameLogic.Client;

/// <summary>The hero goes where the stick is pushed, as the camera sees it.</summary>
public class RoleTouchController : RoleController
{
    public override void SetManual()
    {
        m_isAutomatic = false;
        InitRoleManualTree("BT_RoleTouchManual");
    }

    protected override void Update()
    {
        if (!m_isAutomatic && sceneCamera != null)
        {
            m_inputVec = Input.Axis("Horizontal") * sceneCamera.Right + Input.Axis("Vertical") * sceneCamera.Forward;
        }
    }
}
