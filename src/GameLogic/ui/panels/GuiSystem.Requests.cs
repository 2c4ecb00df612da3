namespace GameLogic.UI;

// Requests that are not synchronous are always carried out in a later frame, so that the caller can add listeners
// before the panel raises any event.
public partial class GuiSystem
{
    private readonly List<Request> m_requests = [];

    /// <summary>Does what was asked for in earlier frames.</summary>
    public void Update()
    {
        while (m_requests.Count > 0 && m_requests.Find(IsDue) is { } request)
        {
            m_requests.Remove(request);
            try
            {
                request.Act(request.Payload);
            }
            catch (Exception failure)
            {
                LogUtils.Error("GuiSystem::Update Panel : ", request.Panel.ToString(), " ", failure.ToString());
            }
        }
    }

    /// <summary>Cancels the waiting requests for a panel or sub-panel.</summary>
    private void Forget(EventDispatcher panel)
    {
        foreach (Request request in m_requests.FindAll(request => request.Panel == panel))
        {
            m_requests.Remove(request);
            request.Payload?.Destroy();
        }
    }

    // What else is asked of a panel waits for its load.
    private bool IsDue(Request request) =>
        request.Frame < Time.FrameCount && (request.IsLoad || !m_loadingLuaPanels.ContainsValue((BaseIPanel)request.Panel));

    private sealed record Request(EventDispatcher Panel, VarStore? Payload, Action<VarStore?> Act, bool IsLoad = false)
    {
        public int Frame { get; } = Time.FrameCount;
    }
}
