namespace GameLogic.Server;

/// <summary>The hero and those who fight for him.</summary>
public abstract class ServerFrendlyProp : ServerProp;
