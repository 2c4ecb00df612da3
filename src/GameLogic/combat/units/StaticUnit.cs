namespace GameLogic.Combat;

/// <summary>A unit that never moves.</summary>
public class StaticUnit : Unit;
