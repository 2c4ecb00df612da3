namespace GameLogic.Client;

/// <summary>Something that the game server refused or the connection did not bring.</summary>
public sealed class SessionException(int errorCode) : Exception($"ErrorCode{errorCode}")
{
    /// <summary>One of <see cref="ErrorCode"/>, which has the player's text for it.</summary>
    public int error { get; } = errorCode;
}
