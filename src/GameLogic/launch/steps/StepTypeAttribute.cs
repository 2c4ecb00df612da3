namespace Launch;

/// <summary>What the queue does when a step of this class fails.</summary>
/// <param name="type">The class itself.</param>
/// <param name="tryCount">How often it tries again without asking the player.</param>
/// <param name="msgBoxType">How it asks the player then.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepTypeAttribute(Type type, int tryCount, Guide.MsgBoxType msgBoxType) : System.Attribute
{
    public Type type { get; } = type;

    public int tryCount { get; } = tryCount;

    public Guide.MsgBoxType msgBoxType { get; } = msgBoxType;

    /// <summary>How much of the progress bar the step takes, compared with the others.</summary>
    public float share { get; set; } = 1f;
}
