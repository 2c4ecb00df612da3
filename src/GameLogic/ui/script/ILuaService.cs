namespace GameLogic.UI;

/// <summary>What the script of a service offers. Each function says whether it has done its part.</summary>
public interface ILuaService
{
    /// <summary>Runs once, before all others; gives the script's own data as well.</summary>
    bool Create(ref LuaTable? self);

    bool Start(VarStore? store);

    bool Stop();

    bool Destroy();

    bool Reset();
}
