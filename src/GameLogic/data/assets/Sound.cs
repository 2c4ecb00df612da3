using System.ComponentModel.DataAnnotations;
using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Data;

/// <summary>How a sound is played.</summary>
public class SoundInfo
{
    [Key]
    public int id { get; init; }

    [AssetPath]
    public string clip { get; init; } = "";

    /// <summary>The game does not read it.</summary>
    public byte type { get; init; }

    public bool loop { get; init; }

    [Range(0.0, 1.0)]
    public float volume { get; init; }

    [Range(0.1, 4.0)]
    public float pitch { get; init; }

    // Distance and direction count only where the source on the sound's object says so.
    public float minDistance { get; init; }

    public float maxDistance { get; init; }

    public short priority { get; init; }

    public bool mute { get; init; }

    public float spread { get; init; }

    /// <summary>The game does not read it.</summary>
    public float panLevel { get; init; }
}

/// <summary>The sounds by their numbers. An unknown number plays nothing.</summary>
[SerializerType(typeof(SoundSerializer), "Sound")]
public class SoundSerializer : KeySerializer<int, SoundInfo>, ISoundSerializer
{
    public bool GetSoundInfo(int id, [NotNullWhen(true)] out SoundInfo? info) => (info = Find(id)) is not null;

    public int GetID(int id) => id;

    public string GetClip(int id) => Find(id)?.clip ?? "";

    public byte GetType(int id) => Find(id)?.type ?? 0;

    public bool GetLoop(int id) => Find(id)?.loop ?? false;

    public float GetVolume(int id) => Find(id)?.volume ?? 0f;

    public float GetPitch(int id) => Find(id)?.pitch ?? 0f;

    public float GetMinDistance(int id) => Find(id)?.minDistance ?? 0f;

    public float GetMaxDistance(int id) => Find(id)?.maxDistance ?? 0f;

    public short GetPriority(int id) => Find(id)?.priority ?? 0;

    public bool GetMute(int id) => Find(id)?.mute ?? false;

    public float GetSpread(int id) => Find(id)?.spread ?? 0f;

    public float GetPanLevel(int id) => Find(id)?.panLevel ?? 0f;
}
