namespace Velmora.Engine;

/// <summary>Shows of the elements below it only what lies inside its own rectangle; outside of it they take no touches either.</summary>
public class RectMask : Component;
