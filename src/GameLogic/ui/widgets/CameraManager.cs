namespace GameLogic.UI;

/// <summary>The scene's two cameras, looked up by their tags when they are first asked for.</summary>
public class CameraManager : Singler<CameraManager>, ISingler
{
    private Camera? m_mainCamera;
    private Camera? m_uiCamera;

    /// <summary>The camera that sees the world.</summary>
    public Camera? mainCamera => Find(ref m_mainCamera, "MainCamera");

    /// <summary>The camera that sees the interface.</summary>
    public Camera? uICamera => Find(ref m_uiCamera, "UICamera");

    public virtual void OnInit()
    {
    }

    /// <summary>Switches the world's camera on or off.</summary>
    public void SetMainActive(bool active)
    {
        Camera? camera = mainCamera;
        if (camera != null)
        {
            camera.SceneObject.SetActive(active);
        }
    }

    /// <summary>Forgets the cameras of a scene that ends.</summary>
    public void Reset() => m_mainCamera = m_uiCamera = null;

    private static Camera? Find(ref Camera? known, string tag)
    {
        if (known == null)
        {
            SceneObject? found = SceneObject.FindWithTag(tag);
            known = found == null ? null : found.GetComponent<Camera>();
        }
        return known;
    }
}
