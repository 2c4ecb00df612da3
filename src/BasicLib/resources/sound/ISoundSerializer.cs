namespace Velmora.BasicLib.Sound;

/// <summary>Knows how each sound is to be played, by its number. A number that it does not know gives empty values.</summary>
public interface ISoundSerializer
{
    int GetID(int id);

    /// <summary>The key of the clip.</summary>
    string GetClip(int id);

    byte GetType(int id);

    bool GetLoop(int id);

    float GetVolume(int id);

    float GetPitch(int id);

    float GetMinDistance(int id);

    float GetMaxDistance(int id);

    short GetPriority(int id);

    bool GetMute(int id);

    float GetSpread(int id);

    float GetPanLevel(int id);
}
