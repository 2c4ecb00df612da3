using GameLogic.Client.Messages;

namespace GameLogic.Server;

// Sales, which the game server decides. What is in use is never sold, nor a main skill with assist skills in it.
public partial class ServerBagManager
{
    public Task<SellResult> SellSingleEquip(long uniqueId) => throw new NotImplementedException();

    public Task<SellResult> SellAllEquips() => throw new NotImplementedException();

    public Task<SellResult> SellSingleProps(long uniqueId) => throw new NotImplementedException();

    public Task<SellResult> SellAllProps() => throw new NotImplementedException();

    public Task<SellResult> SellSingleMainSkills(long uniqueId) => throw new NotImplementedException();

    public Task<SellResult> SellSingleAssistSkills(long uniqueId) => throw new NotImplementedException();

    public Task<SellResult> SellAllMainSkills() => throw new NotImplementedException();

    public Task<SellResult> SellAllAssistSkills() => throw new NotImplementedException();
}
