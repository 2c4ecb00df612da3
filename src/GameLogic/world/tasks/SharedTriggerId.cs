/*
 * Lets a plain TriggerId be assigned where a task expects a shared one.
 */
namespace GameLogic.Client;

public sealed class SharedTriggerId : SharedVariable<TriggerId>
{
    public static implicit operator SharedTriggerId(TriggerId value) => new() { Value = value };
}
