using System.Globalization;

namespace Launch.Lua;

/// <summary>
/// A file in which the game keeps what its makers may ask the player for, in the folder "reports". It does not say who plays.
/// A full file is kept as "older-...", in the place of the one before, and a new one begins. Any thread may write.
/// </summary>
internal sealed class ReportFile(string name)
{
    private const long LargestSize = 512 * 1024;

    private readonly Lock _lock = new();

    private string PathOf(string prefix) => $"{Folders.Persistent}/reports/{prefix}{name}";

    /// <summary>Adds an entry with its time. What cannot be written is lost: nothing in the game depends on it.</summary>
    public void Write(string text)
    {
        lock (_lock)
        {
            try
            {
                string path = PathOf("");
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                if (new FileInfo(path) is { Exists: true, Length: > LargestSize })
                {
                    SafeFile.Move(path, PathOf("older-"));
                }
                string time = DateTime.UtcNow.ToString("u", CultureInfo.InvariantCulture);
                File.AppendAllText(path, $"{time} {WithoutSecrets(text)}{Environment.NewLine}");
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Only a warning, since errors in the game's log are written to this file, too.
                Log.Warning($"A report cannot be written: {failure.Message}");
            }
        }
    }

    // The device's id is a guest's password, and the home folder is named after a person.
    private static string WithoutSecrets(string text) => text
        .Replace(Device.Id, "<device>")
        .Replace(Folders.Persistent, "<game>")
        .Replace(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is { Length: > 1 } home ? home : "<home>", "<home>");
}
