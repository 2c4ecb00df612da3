using System.Numerics;

namespace GameLogic.Screens;

/// <summary>Shows names, numbers and bubbles over heads: on a canvas below all panels, each at the position in the world that it follows.</summary>
public partial class HUDManager : Singler<HUDManager>, ISingler, IUpdate
{
    private readonly List<BaseHead> m_mListNames = [];
    private Canvas m_canvas = null!;
    private Camera? m_camera;
    private HUDFollower? m_follower;

    public Canvas canvas => m_canvas;

    public virtual void OnInit()
    {
        SceneObject root = SceneObject.FindWithTag("UIHud")!;
        m_canvas = root.GetComponent<Canvas>()!;
        CCanvasScaler scaler = root.GetComponent<CCanvasScaler>()!;
        scaler.Mode = ScaleMode.ScaleWithScreenSize;
        scaler.referenceResolution = ResolutionUtils.s_standardResolution;
        scaler.Match = ResolutionUtils.WidthOrHeightMatch ? 0f : 1f;
        scaler.ForceScale();
        API.Update.Add(this);
        Follow();
    }

    /// <summary>Takes the camera of a scene that has been loaded.</summary>
    public void Reset()
    {
        m_camera = API.Camera.mainCamera;
        Follow();
    }

    /// <summary>Puts an object in the middle of the canvas, in its own size.</summary>
    public SceneObject Create(SceneObject go)
    {
        go.Transform.SetParent(m_canvas.Transform, keepWorld: false);
        go.Transform.LocalPosition = Vector3.Zero;
        go.Transform.LocalScale = Vector3.One;
        return go;
    }

    public virtual void Update() => UpdateQueue();

    /// <summary>Moves every head to where its place in the world is seen.</summary>
    public void Update(ref Camera? camera)
    {
        // A head may end others, or itself.
        List<BaseHead> heads = ListPool<BaseHead>.Get();
        heads.AddRange(m_mListNames);
        foreach (BaseHead head in heads)
        {
            head.Update(ref camera, ref m_canvas);
        }
        ListPool<BaseHead>.Release(heads);
    }

    public bool Contains(int uniqueId) => GetHeadName(uniqueId) is not null;

    public BaseHead? GetHeadName(int uniqueId)
    {
        foreach (BaseHead head in m_mListNames)
        {
            if (head.uniqueId == uniqueId)
            {
                return head;
            }
        }
        return null;
    }

    public void Add(BaseHead head)
    {
        if (!Contains(head.uniqueId))
        {
            m_mListNames.Add(head);
        }
    }

    /// <summary>Ends the head, if it is one of those that are shown.</summary>
    public void Remove(BaseHead head)
    {
        if (m_mListNames.Remove(head))
        {
            head.Destroy();
        }
    }

    public void Remove(int uniqueId)
    {
        if (GetHeadName(uniqueId) is { } head)
        {
            Remove(head);
        }
    }

    /// <summary>Marks the head as active, which changes nothing that is seen.</summary>
    public void Show(int uniqueId) => SetActive(uniqueId, true);

    /// <summary>Marks the head as not active, which changes nothing that is seen.</summary>
    public void Hide(int uniqueId) => SetActive(uniqueId, false);

    /// <summary>Takes everything away, also what waits or flies.</summary>
    public void Clear()
    {
        DestroyListHead(m_mListNames);
        ClearCoins();
        ClearQueues();
    }

    public void DestroyListHead(List<BaseHead> heads)
    {
        while (heads.Count > 0)
        {
            BaseHead head = heads[0];
            heads.RemoveAt(0);
            head.Recycle();
        }
    }

    private void SetActive(int uniqueId, bool active)
    {
        if (GetHeadName(uniqueId) is { } head)
        {
            head.active = active;
        }
    }

    /// <summary>LateUpdate runs in the order of creation, and heads must move after the camera. So each new camera needs a new follower.</summary>
    private void Follow()
    {
        EngineObject.Destroy(m_follower);
        m_follower = m_canvas.SceneObject.AddComponent<HUDFollower>();
    }

    private sealed class HUDFollower : Component
    {
        protected override void LateUpdate() => Ins.Update(ref Ins.m_camera);
    }
}
