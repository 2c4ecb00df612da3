using static Launch.Lua.Register.Umeng;

namespace Launch.Lua;

/// <summary>Hands what happens in the game to the platform's analytics.</summary>
public class UmengService() : IPlatformService(ANDROID_UMENG)
{
    /// <param name="keys">A JSON array of texts, as are the values that belong to them.</param>
    public void Collect(string eventId, string keys, string values) => Tell(COLLECT, null, eventId, keys, values);

    public void CollectAccount(string provider, string useId) => Tell(COLLECT_ACCOUNT, null, provider, useId);

    public void CollectAccountOff() => Tell(COLLECT_ACCOUNT_OFF, null);

    public void GenerateCustomLog(string errLog, string type) => Tell(GENERATE_CUSTOM_LOG, null, errLog, type);

    public void SetUMLogEnable(bool isEnabled) => Tell(SET_UM_LOG_ENABLE, null, isEnabled);

    public bool IsUMDebugLog() => Ask(IS_UM_DEBUG_LOG, static () => false, false);

    public string[] GetTestDeviceInfo() => Ask<string[]>(GET_TEST_DEVICE_INFO, static () => ["", ""], ["", ""]);
}
