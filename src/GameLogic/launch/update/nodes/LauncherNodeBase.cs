namespace Velmora.BasicLib.Download;

/// <summary>One part of the update.</summary>
public abstract class LauncherNodeBase(DownNodeManager nodeManager)
{
    protected readonly DownNodeManager m_nodeManager = nodeManager;

    /// <summary>Does the part. It ends with <see cref="Comp"/> some time, whatever goes wrong.</summary>
    public abstract void Begin();

    /// <summary>The part is done, and the next one begins.</summary>
    protected void Comp() => m_nodeManager.NextNode(this);
}
