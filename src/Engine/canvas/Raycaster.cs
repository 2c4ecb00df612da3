namespace Velmora.Engine;

/// <summary>Lets touches reach the elements of its canvas. Switched off, none of them can be hit.</summary>
public class Raycaster : Component;
