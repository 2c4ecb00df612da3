namespace Launch.Lua;

/// <summary>Requests to web services, from an object that outlives all scenes.</summary>
public static class HttpProxy
{
    public const string HTTP_NAME = "http_name";

    private static HttpImpl? _httpImpl;

    /// <summary>Makes the object, once.</summary>
    public static void Proxy()
    {
        if (_httpImpl == null)
        {
            SceneObject place = new(HTTP_NAME);
            GameDontDestroys.Instance.DontDestroyOnLoad(place);
            _httpImpl = place.AddComponent<HttpImpl>();
        }
    }

    /// <inheritdoc cref="HttpImpl.PostJson"/>
    public static void PostJson(string url, string postData, Action<string> action) => _httpImpl!.PostJson(url, postData, action);
}
