namespace Velmora.Engine;

/// <summary>Files that are whole after any crash: the old content or the new, never a part. Only the user may read them.</summary>
public static class SafeFile
{
    private const int LateTries = 10;

    private static readonly TimeSpan s_wait = TimeSpan.FromSeconds(0.1);

    /// <summary>Replaces the file's content. It has reached the disk when this returns.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string fresh = path + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        FileStreamOptions options = new() { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }
        using (FileStream stream = new(fresh, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        Move(fresh, path);
    }

    /// <summary>Moves a file, also to where another one is. Windows refuses that while any program has one of them open, as virus scanners do for moments.</summary>
    public static void Move(string from, string to)
    {
        for (int left = LateTries; ; left--)
        {
            try
            {
                File.Move(from, to, overwrite: true);
                return;
            }
            catch (Exception failure) when (left > 0 && OperatingSystem.IsWindows() && failure is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(s_wait);
            }
        }
    }

    /// <summary>Renames a damaged file, so that it can still be examined, and logs that.</summary>
    public static void SetAside(string path, string fault)
    {
        Log.Warning($"'{path}' cannot be used and is set aside: {fault}");
        try
        {
            Move(path, path + ".damaged");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{path}' cannot be moved either: {failure.Message}");
        }
    }
}
