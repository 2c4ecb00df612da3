using System.Text.Json;

namespace Launch.Lua;

/// <summary>Gets the platform's messages, texts like {"method": "onLogout", "data": ""}.</summary>
public class MessageReciever : Component
{
    private Action<string, string?>? OnSendMessage;

    public void SetMessageDelegate(Action<string, string?> message) => OnSendMessage = message;

    /// <summary>Takes a message whose data is a plain text.</summary>
    public void OnMessage(string message) => Read(message, LogUtils.Warning, static data => data.ToString());

    /// <summary>Takes a message whose data stays JSON.</summary>
    public void OnMessageDataOfJson(string message) => Read(message, LogUtils.Log, static data => data.GetRawText());

    private void Read(string message, Action<string?[]> log, Func<JsonElement, string> read)
    {
        string method;
        string? data;
        try
        {
            using JsonDocument document = JsonDocument.Parse(message);
            method = document.RootElement.GetProperty("method").ToString();
            data = UniChannel.Platform.bAndroid || UniChannel.Platform.bIPhone ? read(document.RootElement.GetProperty("data")) : null;
        }
        catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogUtils.Error("OnMessage: this is no message of the platform. ", fault.Message);
            return;
        }
        log(["OnMessage:", SDKServiceManager.Loggable(method, data)]);
        OnSendMessage?.Invoke(method, data);
    }
}
