namespace Launch.Lua;

/// <summary>Calls operations of the platform. A failure is logged, and the caller gets the default value.</summary>
public static class AndroidJavaBridge
{
    /// <summary>Calls an operation that has no result.</summary>
    /// <param name="className">None stands for the platform's main class.</param>
    public static void CallStaticRegister(string method, string? className, params object[] objects) => CallStaticResult<object>(method, className, objects);

    /// <inheritdoc cref="CallStaticRegister"/>
    public static T? CallStaticResult<T>(string method, string? className, params object[] objects)
    {
        try
        {
            return (T?)PlatformLayer.Call(string.IsNullOrEmpty(className) ? Register.Bridge.ANDROID_JAVA_MAINACTIVITY : className, method, objects);
        }
        catch (Exception failure)
        {
            LogUtils.Error("AndroidJavaBridge ", className, "::", method, " exception => ", failure.ToString());
            return default;
        }
    }
}
