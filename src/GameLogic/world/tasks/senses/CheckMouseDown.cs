namespace GameLogic.Client;

/// <summary>Whether the player lifts his finger or the left mouse button in this frame.</summary>
public class CheckMouseDown : ConditionTask
{
    protected override TreeStatus OnUpdate() => Input.Touches is [{ Phase: TouchPhase.Ended }, ..] ? TreeStatus.Success : TreeStatus.Failure;
}
