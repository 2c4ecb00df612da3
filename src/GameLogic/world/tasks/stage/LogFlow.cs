namespace GameLogic.Client;

/// <summary>Logs each step that the tree takes with this task, for debugging.</summary>
public class LogFlow : ActionTask
{
    /// <summary>The task's result.</summary>
    public TreeStatus taskStatus { get; set; }

    public string name { get; set; } = "";

    protected override void OnAwake() => Trace("LogFlow::OnAwake Name=>");

    protected override void OnStart() => Trace("LogFlow::OnStart Name=>");

    protected override TreeStatus OnUpdate()
    {
        Trace("LogFlow::OnUpdate Name=>");
        return taskStatus;
    }

    protected override void OnEnd() => Trace("LogFlow::OnEnd Name=>");

    protected override void OnReset() => Trace("LogFlow::OnReset Name=>");

    protected override void OnBehaviorRestart() => Trace("LogFlow::OnBehaviorRestart Name=>");

    protected override void OnBehaviorComplete() => Trace("LogFlow::OnBehaviorComplete Name=>");

    private void Trace(string text) => LogUtils.Error(text, name);
}
