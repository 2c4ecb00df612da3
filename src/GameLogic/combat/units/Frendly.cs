namespace GameLogic.Combat;

/// <summary>Somebody on the hero's side, or the hero himself.</summary>
public class Frendly : DynamicUnit;
