namespace Velmora.Engine;

/// <summary>Catches touches on its rectangle and shows nothing.</summary>
public class HitArea : Graphic
{
    protected internal override void Paint(CanvasPen pen)
    {
    }
}
