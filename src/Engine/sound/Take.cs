namespace Velmora.Engine;

/// <summary>One recording of a sound: 16 bits a sample, those of all channels side by side.</summary>
internal sealed record Take(short[] Samples, int Channels, int Rate)
{
    /// <summary>Its length in samples of one channel.</summary>
    public int Length { get; } = Samples.Length / Channels;
}
