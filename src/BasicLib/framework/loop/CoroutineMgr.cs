namespace Velmora.BasicLib.Manager;

/// <summary>The component on which plain classes start their coroutines.</summary>
[TMonoSingleton("[Manager]/[Coroutine]", dontDestroy = true)]
public class CoroutineMgr : SinglerMono<CoroutineMgr>;
