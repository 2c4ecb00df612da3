namespace GameLogic.Combat;

/// <summary>An item that is used up.</summary>
public class PropsData : CItem;
