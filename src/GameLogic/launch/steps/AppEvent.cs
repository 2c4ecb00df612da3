namespace Launch;

/// <summary>Events of the whole application, delivered inside the send.</summary>
public class AppEvent : ObjectEvent<AppEventId>;

public enum AppEventId
{
    APPLICATIONPAUSE_CHANGE = 11,
    PAUSEGAMETIME = 12,

    /// <summary>The launch has ended, and the game can begin.</summary>
    APP_GUIDE_FINISHED = 13,
}
