using System.Collections;

namespace Launch.Lua;

/// <summary>Calls back with the body of an answer that is exactly 200; any other outcome only reaches the log.</summary>
public class HttpImpl : Component
{
    public void Get(string url, Action<string> action) => StartRoutine(Await(WebRequest.Get(url), LogUtils.Log, action));

    public void PostJson(string url, string postData, Action<string> action) => StartRoutine(Await(WebRequest.PostJson(url, postData), LogUtils.Warning, action));

    private static IEnumerator Await(WebRequest request, Action<string?[]> log, Action<string> action)
    {
        using (request)
        {
            yield return request;
            if (request.IsNetworkError || request.IsHttpError)
            {
                log(["Network Error!", request.Error]);
            }
            else if (request.Status == 200)
            {
                action(request.Text);
            }
        }
    }
}
