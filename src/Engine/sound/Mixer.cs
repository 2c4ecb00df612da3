using System.Collections.Concurrent;

namespace Velmora.Engine;

/// <summary>Mixes all voices that play. The sound device pulls the samples; without a device the game's clock moves the voices on.</summary>
internal static class Mixer
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 48_000;

    private const int MostHeard = 32;
    // In a crowd, more blows of a kind at the same moment would be louder, not more. So all of them are at most 3 dB above one.
    private const float LoudestAlike = 1.41f;
    private const double LongestWait = 0.5;

    // Change per sample: a tenth of a second for the fade to silence, and about as long for the limiter to recover.
    private const float Closing = 1f / (0.1f * Rate);
    private const float Calming = 0.9998f;

    // The device must not wait for the game, so new voices come in through a queue; the lock is for when the device comes or goes.
    private static readonly Lock s_lock = new();
    private static readonly ConcurrentQueue<Voice> s_new = new();
    private static readonly List<Voice> s_voices = new(256);
    private static double s_lastAsked = double.NegativeInfinity;
    private static float s_opening = 1f;
    private static float s_loudest = 1f;

    /// <summary>Lets the voice play a sound, heard before all others that are as important.</summary>
    public static void Play(Voice voice, AudioClip clip, int priority)
    {
        voice.Begin(clip, priority);
        s_new.Enqueue(voice);
    }

    /// <summary>Fills the output with what comes next, left and right in turn. For the thread of the sound device, so nothing here may allocate.</summary>
    public static void Mix(Span<float> output)
    {
        s_lastAsked = Time.Real;
        output.Clear();
        lock (s_lock)
        {
            LetIn();
            int heard = 0;
            foreach (Voice voice in s_voices)
            {
                voice.Mix(output, isHeard: voice.IsAudible && heard++ < MostHeard);
            }
            s_voices.RemoveAll(static voice => voice.Leave());
        }
        Finish(output);
    }

    /// <summary>Lets the voices go on by the clock when no device has asked for them: there is none, or it was taken away.</summary>
    public static void Advance(double seconds)
    {
        if (Time.Real - s_lastAsked < LongestWait)
        {
            return;
        }
        lock (s_lock)
        {
            LetIn();
            foreach (Voice voice in s_voices)
            {
                voice.Skip(seconds);
            }
            s_voices.RemoveAll(static voice => voice.Leave());
        }
    }

    private static void LetIn()
    {
        while (s_new.TryDequeue(out Voice? voice))
        {
            (int index, float alike) = (0, 0f);
            foreach (Voice other in s_voices)
            {
                index += other.Priority < voice.Priority ? 1 : 0;
                alike += other.IsAlike(voice) ? other.Share : 0f;
            }
            voice.Share = Math.Clamp(LoudestAlike - alike, 0f, 1f);
            s_voices.Insert(index, voice);
        }
    }

    /// <summary>A minimised game is silent. And a limiter lowers everything for a moment when many sounds add up to more than the device can play.</summary>
    private static void Finish(Span<float> output)
    {
        float opening = App.IsPaused ? 0f : 1f;
        for (int i = 0; i < output.Length; i += 2)
        {
            s_opening += Math.Clamp(opening - s_opening, -Closing, Closing);
            s_loudest = Math.Max(1f + (s_loudest - 1f) * Calming, Math.Max(Math.Abs(output[i]), Math.Abs(output[i + 1])));
            float volume = s_opening / s_loudest;
            output[i] *= volume;
            output[i + 1] *= volume;
        }
    }
}
