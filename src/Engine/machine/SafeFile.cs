namespace Velmora.Engine;

/// <summary>Files that are whole after any crash: the old content or the new, never a part. Only the user may read them.</summary>
public static class SafeFile
{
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
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>Renames a damaged file, so that it can still be examined, and logs that.</summary>
    public static void SetAside(string path, string fault)
    {
        Log.Warning($"'{path}' cannot be used and is set aside: {fault}");
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{path}' cannot be moved either: {failure.Message}");
        }
    }
}
