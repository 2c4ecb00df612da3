namespace Velmora.BasicLib.Manager;

/// <summary>Calls functions in a later frame. The same function is called once a frame, whatever number of requests asked for it.</summary>
public class NextManager : ISingler, IDestroy, IUpdate
{
    /// <summary>The payload belongs to the function; it is null when the request gave none.</summary>
    public delegate void OnNextEnterFrameDelegate(VarStore varStore);

    private readonly List<Frame> m_frames = [];

    public virtual void OnInit()
    {
    }

    /// <summary>Asks for a call in as many frames from now. When the same call is due in that frame already, the request is dropped with its payload.</summary>
    public void Add(int nextFrame, string? frameName, OnNextEnterFrameDelegate nextFunction, VarStore? varStore)
    {
        int targetFrameCount = Time.FrameCount + nextFrame;
        foreach (Frame waiting in m_frames)
        {
            if (waiting.targetFrameCount == targetFrameCount && waiting.function == nextFunction)
            {
                return;
            }
        }
        m_frames.Add(new Frame(targetFrameCount, nextFunction, varStore, frameName));
        UpdateManager.Ins.Add(this);
    }

    public void Add(int nextFrame, OnNextEnterFrameDelegate nextFunction, VarStore? varStore) => Add(nextFrame, null, nextFunction, varStore);

    public void Next(OnNextEnterFrameDelegate nextFunction, VarStore? varStore) => Add(1, null, nextFunction, varStore);

    public void Remove(OnNextEnterFrameDelegate nextFunction) => Cancel(frame => frame.function == nextFunction);

    /// <summary>Cancels the calls of this name; null cancels all that were asked for without one.</summary>
    public void Remove(string? frameName) => Cancel(frame => frame.frameName == frameName);

    public virtual void Destroy() => Cancel(static _ => true);

    public virtual void Update()
    {
        int frameCount = Time.FrameCount;
        // A call may ask for more calls in this very frame, so the live list is walked and a call leaves it when it has ended.
        for (int i = 0; i < m_frames.Count;)
        {
            if (frameCount < m_frames[i].targetFrameCount)
            {
                i++;
                continue;
            }
            Execute(m_frames[i]);
            m_frames.RemoveAt(i);
        }
        if (m_frames.Count == 0)
        {
            UpdateManager.Ins.Remove(this);
        }
    }

    /// <summary>A cancelled call leaves the list in the next pass; taking it out here would shift a pass under way.</summary>
    private void Cancel(Predicate<Frame> isMeant)
    {
        for (int i = 0; i < m_frames.Count; i++)
        {
            if (isMeant(m_frames[i]))
            {
                m_frames[i] = default;
            }
        }
    }

    private static void Execute(Frame frame)
    {
        try
        {
            frame.function?.Invoke(frame.varStore!);
        }
        catch (Exception failure)
        {
            LogUtils.Error("NextFrame::Execute failed!  StackTrace:", failure.StackTrace, "  Message:", failure.Message);
        }
    }

    private readonly record struct Frame(int targetFrameCount, OnNextEnterFrameDelegate? function, VarStore? varStore, string? frameName);
}
