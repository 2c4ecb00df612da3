namespace GameLogic.Client;

/// <summary>The hero falls. His figure stays where it is.</summary>
public class PlayerDead : DeadBase;
