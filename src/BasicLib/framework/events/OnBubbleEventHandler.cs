namespace Velmora.BasicLib.Delegate;

/// <summary>Handles an event of one object. The payload is read from its first cell and is null when the event has none.</summary>
public delegate void OnBubbleEventHandler(VarStore varStore);
