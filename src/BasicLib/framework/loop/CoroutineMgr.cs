namespace Velmora.BasicLib.Manager;

/// <summary>The component on which classes that are none start their routines.</summary>
[TMonoSingleton("[Manager]/[Coroutine]", dontDestroy = true)]
public class CoroutineMgr : SinglerMono<CoroutineMgr>;
