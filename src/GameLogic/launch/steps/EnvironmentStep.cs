namespace Launch;

/// <summary>A step that prepares something on this device.</summary>
public abstract class EnvironmentStep : GuideStep
{
    public override void ReTry() => Start();

    public override string ToError() => "";

    public override string ToMessage() => "";
}
