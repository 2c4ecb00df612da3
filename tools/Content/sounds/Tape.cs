using Velmora.Engine;

namespace Velmora.Content.Sounds;

/// <summary>Two channels on which everything is recorded. On the tape of a loop, what would come after its end goes on at its start.</summary>
public sealed class Tape
{
    public const int Rate = 48_000;

    private float[] _left;
    private float[] _right;

    internal Tape(double loop = 0)
    {
        _left = new float[(int)Math.Round(loop * Rate)];
        _right = new float[_left.Length];
        IsLoop = loop > 0;
    }

    private Tape(Take take)
    {
        _left = new float[take.Length];
        _right = new float[take.Length];
        for (int i = 0; i < take.Length; i++)
        {
            _left[i] = take[i, 0] / 32768f;
            _right[i] = take[i, take.Channels - 1] / 32768f;
        }
    }

    /// <summary>What is heard of a finished sound: each of its takes.</summary>
    public static Tape[] Of(AudioClip clip) => Array.ConvertAll(clip.Takes, static take => new Tape(take));

    public float[] Left => _left;

    public float[] Right => _right;

    public int Length => _left.Length;

    internal bool IsLoop { get; }

    /// <summary>Makes the tape of a sound that ends longer or shorter.</summary>
    internal void Resize(int length)
    {
        Array.Resize(ref _left, length);
        Array.Resize(ref _right, length);
    }

    /// <summary>Adds what is to be heard on either side from a time in seconds on.</summary>
    internal void Add(float[] left, float[] right, double at)
    {
        int start = (int)Math.Round(at * Rate);
        if (!IsLoop && Length < start + left.Length)
        {
            Resize(start + left.Length);
        }
        for (int i = 0; i < left.Length; i++)
        {
            int place = IsLoop ? (start + i + Length) % Length : start + i;
            _left[place] += left[i];
            _right[place] += right[i];
        }
    }

    /// <summary>Adds another tape with a volume for each side.</summary>
    internal void Add(Tape other, double left, double right)
    {
        if (Length < other.Length)
        {
            Resize(other.Length);
        }
        for (int i = 0; i < other.Length; i++)
        {
            _left[i] += (float)(other._left[i] * left);
            _right[i] += (float)(other._right[i] * right);
        }
    }
}
