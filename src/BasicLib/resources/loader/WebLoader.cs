using System.Collections;

namespace Velmora.BasicLib.Loader;

/// <summary>Fetches what an address or a local path names. Its data is the <see cref="WebRequest"/>, whose body can be read only inside the completion event.</summary>
public class WebLoader : BaseLoader
{
    private Routine? m_coroutine;

    public override object? data => m_async;

    public override void Start()
    {
        m_coroutine = CoroutineMgr.Ins.StartRoutine(Fetch());
        UpdateManager.Ins.Add(this);
    }

    public override void UnLoad()
    {
        (m_async as WebRequest)?.Dispose();
        m_coroutine?.Stop();
        base.UnLoad();
    }

    private IEnumerator Fetch()
    {
        using WebRequest request = WebRequest.Get(assetPath);
        m_async = request;
        yield return request;
        UpdateManager.Ins.Remove(this);
        if (request.IsNetworkError || request.IsHttpError)
        {
            DispatchError();
        }
        else
        {
            DispatchComplete();
        }
    }
}
