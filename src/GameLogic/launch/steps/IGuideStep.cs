namespace Launch;

/// <summary>A step of the launch, as its queue sees it.</summary>
public interface IGuideStep
{
    /// <summary>One of <see cref="Guide.MsgBoxType"/>. The queue goes by the class's attribute.</summary>
    int msgBoxType { get; set; }

    /// <summary>How often the step may still fail before the player hears of it.</summary>
    int tryCount { get; set; }

    void Start();

    /// <summary>Tries again after a failure.</summary>
    void ReTry();

    void Destroy();

    /// <summary>What the log says about a failure.</summary>
    string ToError();

    /// <summary>What the player is told about a failure.</summary>
    string ToMessage();
}
