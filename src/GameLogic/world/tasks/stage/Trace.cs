namespace GameLogic.Client;

/// <summary>Writes a text and a payload into the log.</summary>
public class Trace : ActionTask
{
    public SharedVarStore varStore { get; set; } = new();

    public SharedString text { get; set; } = "";

    public SharedBool logError { get; set; } = false;

    protected override TreeStatus OnUpdate()
    {
        Write(text.Value);
        Write(varStore.Value?.ToString());
        varStore.Release();
        return TreeStatus.Success;
    }

    private void Write(string? line)
    {
        if (!string.IsNullOrEmpty(line))
        {
            Log.Write(logError.Value ? LogLevel.Error : LogLevel.Info, line);
        }
    }
}
