namespace Velmora.BasicLib.Download;

/// <summary>Takes the steps of one piece of work, about one a millisecond, until it is told to stop or the game ends.</summary>
public sealed class ExecuteThread(BaseThreadEvent threadEvent)
{
    private volatile bool m_threadState;

    public BaseThreadEvent m_threadEvent { get; } = threadEvent;

    public void Star()
    {
        m_threadState = true;
        Background.Run(Run);
    }

    public void Stop() => m_threadState = false;

    private async System.Threading.Tasks.Task Run()
    {
        Take(m_threadEvent.Begin);
        while (m_threadState && !App.IsQuitting)
        {
            Take(m_threadEvent.OnUpdate);
            await System.Threading.Tasks.Task.Delay(1);
        }
        Take(m_threadEvent.End);
    }

    private void Take(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            LogUtils.Error("线程操作报错：", failure.ToString());
            m_threadEvent.Reset();
        }
    }
}
