namespace GameLogic.Client;

/// <summary>Lets a chain of blows begin anew.</summary>
public class ResetCombo : ActionTask
{
    public SharedInt comboCount { get; set; } = new();

    protected override void OnStart() => comboCount.Value = 0;
}
