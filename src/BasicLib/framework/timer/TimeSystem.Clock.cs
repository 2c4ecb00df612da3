using System.Globalization;

namespace Velmora.BasicLib.Timer;

// Moments are seconds or milliseconds since the beginning of 1970, UTC; dates are in the player's time zone.
public partial class TimeSystem
{
    /// <summary>The server's clock less this device's UTC. Until the server has told its own, that is the player's time zone.</summary>
    private long m_compareTimeTicks = DateTimeOffset.Now.Offset.Ticks;
    private long m_serverMilliSecond;

    /// <summary>The server's time now, which runs on with the device's clock.</summary>
    public TimeSpan serverTimeSpan => DateTime.UtcNow - DateTime.UnixEpoch + TimeSpan.FromTicks(m_compareTimeTicks);

    /// <inheritdoc cref="serverTimeSpan"/>
    public long serverMilliseconds => serverTimeSpan.Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>The server's time when it last told it.</summary>
    public long serverMilliSecond => m_serverMilliSecond;

    /// <summary><see cref="serverMilliSecond"/> as hours and minutes.</summary>
    public string serverTime => GetUnifTime().ToString("HH:mm", CultureInfo.InvariantCulture);

    public void CorrectLocalTime(long ServerTime)
    {
        m_serverMilliSecond = ServerTime;
        // Against UTC: the wall's clock jumps when summer time begins and ends.
        m_compareTimeTicks = DateTime.UnixEpoch.AddMilliseconds(ServerTime).Ticks - DateTime.UtcNow.Ticks;
    }

    /// <summary><see cref="serverMilliSecond"/> as a date.</summary>
    public DateTime GetUnifTime() => ConvertMSToDateTime(m_serverMilliSecond);

    public DateTime ConvertSecsToDateTime(long timestamp) => DateTimeOffset.FromUnixTimeSeconds(timestamp).LocalDateTime;

    public DateTime ConvertMSToDateTime(long ms) => DateTimeOffset.FromUnixTimeMilliseconds(ms).LocalDateTime;

    public string ConvertMilliSecsToString(long timestamp) => ConvertMSToDateTime(timestamp).ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Whole days from the moment to the server's now.</summary>
    public int ConvertSecToDay(long second) => ConvertMillSecsToDay(second * 1000);

    /// <inheritdoc cref="ConvertSecToDay"/>
    public int ConvertMillSecsToDay(long timestamp) => TimeSpan.FromMilliseconds(serverMilliseconds - timestamp).Days;

    /// <summary>The hour of the moment's day, UTC, less that of the player's now.</summary>
    public int ConvertSecToHour(long second) => ConvertMillSecsToHour(second * 1000);

    /// <inheritdoc cref="ConvertSecToHour"/>
    public int ConvertMillSecsToHour(long timestamp) => DateTime.UnixEpoch.AddMilliseconds(timestamp).Hour - DateTime.Now.Hour;

    public string ConvertDataTimeToHMS(DateTime dt) => dt.ToString("HH:mm:ss", CultureInfo.InvariantCulture);

    public string ConvertDataTimeToMS(DateTime dt) => dt.ToString("mm:ss", CultureInfo.InvariantCulture);

    public string ConvertMillisecondsToHMS(long ms) => ConvertDataTimeToHMS(ConvertMSToDateTime(ms));

    public string ConvertSecondsToHMS(long ms) => ConvertDataTimeToHMS(ConvertSecsToDateTime(ms));

    public string ConvertMillisecondsToMS(long ms) => ConvertDataTimeToMS(ConvertMSToDateTime(ms));

    /// <summary>So many seconds as minutes and seconds, for count-downs; whole hours are dropped.</summary>
    public string ConvertSecondsToMS(long ms) => TimeSpan.FromSeconds(ms).ToString(@"mm\:ss", CultureInfo.InvariantCulture);
}
