namespace Velmora.Engine;

/// <summary>Where the game finds its files and keeps its own: absolute paths with forward slashes and none at the end.</summary>
public static class Folders
{
    private const string HomeVariable = "VELMORA_HOME";

    private static string? s_home;
    private static string? s_streaming;

    /// <summary>The program's own folder. Only an installation writes there.</summary>
    public static string Data { get; } = Plain(AppContext.BaseDirectory);

    /// <summary>Files that come with the program and are read as they are.</summary>
    public static string Streaming
    {
        get => s_streaming ?? Plain(Path.Combine(Resources.Folder, "StreamingAssets"));
        internal set => s_streaming = value;
    }

    /// <summary>The one folder that everything lies in which the game writes. Made by whoever writes first.</summary>
    public static string Persistent
    {
        get => s_home ??= Plain(Environment.GetEnvironmentVariable(HomeVariable) is { Length: > 0 } home ? home : UsersOwn);
        internal set => s_home = Plain(value);
    }

    /// <summary>Whether the game writes where the system wants it for this user, and not into a folder that somebody chose.</summary>
    internal static bool IsUsersOwn => Persistent == UsersOwn;

    private static string UsersOwn { get; } =
        Plain(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Velmora"));

    private static string Plain(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path)).Replace('\\', '/');
}
