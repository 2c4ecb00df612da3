namespace GameLogic.Client;

/// <summary>Events that panels dispatch on themselves, whatever panel it is.</summary>
public static class DisEventDefine
{
    /// <summary>The panel wants to be closed. Its service does that.</summary>
    public const int UIEVENT_CLOSE = 99001;

    /// <summary>A message box, tip or running lamp that is loaded already gets new content.</summary>
    public const int EVENT_NOTICE = 99002;
}
