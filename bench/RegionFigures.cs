namespace Velmora.Bench;

/// <summary>What the fullest fight costs in a real window in each region of the way.</summary>
internal sealed class RegionFigures : Figures
{
    public override bool TakeLong => true;

    public override void Measure() => WindowFigures.MeasureRegions();
}
