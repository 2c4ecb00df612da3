using System.Buffers.Binary;

namespace Velmora.Engine;

/// <summary>
/// One recording of a sound. It stays packed as in its file, and each frame is unpacked when it is first heard. Short sounds
/// keep what was unpacked; of long ones, such as music, only what plays is there, for all of it would take five times the room.
/// </summary>
internal sealed class Take
{
    private const int FrameLength = SoundFile.SliceLength * SoundFile.SlicesPerFrame;

    // Five seconds.
    private const int FramesOfShort = 48;

    private readonly ReadOnlyMemory<byte> _packed;
    private readonly int _frameLength, _last;
    private readonly short[][] _frames;
    private readonly int[] _kept;

    /// <param name="packed">The frames of the file, one after the other.</param>
    /// <param name="length">In samples of one channel.</param>
    /// <param name="channels">One or two.</param>
    /// <param name="rate">Samples a second.</param>
    public Take(ReadOnlyMemory<byte> packed, int length, int channels, int rate)
    {
        (_packed, _frameLength, Length, Channels, Rate) = (packed, FrameLength, length, channels, rate);
        _last = (length - 1) / FrameLength;
        _frames = new short[_last < FramesOfShort ? _last + 1 : 3][];
        _kept = new int[_frames.Length];
        for (int i = 0; i < _frames.Length; i++)
        {
            // The thread of the sound device, which unpacks them, may not allocate.
            (_frames[i], _kept[i]) = (new short[Math.Min(length, FrameLength) * channels], -1);
        }
    }

    /// <summary>16 bits a sample, those of all channels side by side.</summary>
    public Take(short[] samples, int channels, int rate)
    {
        (Length, Channels, Rate) = (samples.Length / channels, channels, rate);
        (_frameLength, _frames, _kept) = (Length, [samples], [0]);
    }

    /// <summary>In samples of one channel.</summary>
    public int Length { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>A sample of a channel. For one thread at a time, and meant to be asked in order.</summary>
    public short this[int index, int channel]
    {
        get
        {
            (int frame, int at) = Math.DivRem(index, _frameLength);
            // Neighbours never share a place, nor do the last and the first one, between which a loop goes on.
            int place = _frames.Length > _last ? frame : frame == _last ? 2 : frame & 1;
            if (_kept[place] != frame)
            {
                Unpack(frame, _frames[place]);
                _kept[place] = frame;
            }
            return _frames[place][at * Channels + channel];
        }
    }

    private void Unpack(int frame, short[] samples)
    {
        ReadOnlySpan<byte> rest = _packed.Span[(frame * SoundFile.FrameSize(Channels))..];
        // Channels, rate and lengths stand here again.
        rest = rest[8..];
        Span<SamplePredictor> predictors = stackalloc SamplePredictor[Channels];
        foreach (ref SamplePredictor predictor in predictors)
        {
            predictor = SamplePredictor.Read(rest);
            rest = rest[16..];
        }
        int length = Math.Min(Length - frame * FrameLength, FrameLength) * Channels;
        for (int start = 0; start < length; start += SoundFile.SliceLength * Channels)
        {
            for (int channel = 0; channel < Channels; channel++)
            {
                SoundFile.ReadSlice(BinaryPrimitives.ReadUInt64BigEndian(rest), ref predictors[channel], samples.AsSpan(start + channel, length - start - channel), Channels);
                rest = rest[8..];
            }
        }
    }
}
