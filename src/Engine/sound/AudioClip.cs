namespace Velmora.Engine;

/// <summary>A sound. What is heard often has several takes, and each playing gets the next of them.</summary>
public sealed class AudioClip : EngineObject
{
    private int _next;

    internal AudioClip(params Take[] takes) => Takes = takes;

    /// <summary>How long it plays in seconds.</summary>
    public float Seconds => (float)Takes[0].Length / Takes[0].Rate;

    internal Take[] Takes { get; }

    internal Take NextTake()
    {
        Take take = Takes[_next];
        _next = (_next + 1) % Takes.Length;
        return take;
    }
}
