namespace GameLogic.Client;

/// <summary>Whether a chain of blows has reached its end.</summary>
public class CheckCombo : ConditionTask
{
    public SharedInt comboCount { get; set; } = new();

    public int maxComboCount { get; set; }

    protected override TreeStatus OnUpdate() => comboCount.Value == maxComboCount ? TreeStatus.Success : TreeStatus.Failure;
}
