namespace Velmora.BasicLib.Assets;

/// <summary>Where an asset comes from.</summary>
public enum AsyncType
{
    AB = 1,
    Resourece = 2,
}
