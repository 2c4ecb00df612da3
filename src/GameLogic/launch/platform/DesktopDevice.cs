using System.Runtime.InteropServices;
using static Launch.Lua.PlatformLayer;
using static Launch.Lua.Register.Internal;

namespace Launch.Lua;

/// <summary>What this computer and its system say of themselves.</summary>
internal static class DesktopDevice
{
    private const int FreeOfCharge = 1;

    public static Dictionary<string, PlatformOperation> Operations { get; } = new()
    {
        [INIT_COLLECT] = Accept,
        [SET_ACCOUNT_INFO] = Accept,
        [SET_FRAME_RATE] = Accept,
        [SET_SCENE_ID] = Accept,
        [CHECK_NEW_VERSION] = static _ => Answer(Register.CallBack.ON_NEW_VERSION, App.Version),
        [INIT_ORIENTATION] = static _ => Answer(Register.CallBack.ON_ORIENTATION, "0"),
        [IS_NOTCH] = static _ => false,
        [GET_NOTCH_HEIGHT] = static _ => 0,
        [IS_NETWORK_AVAILABLE] = static _ => Device.HasNetwork,
        [GET_NETWORK_TYPE] = static _ => Device.HasNetwork ? FreeOfCharge : 0,
        [GET_RESET_SDCARD_SPACE] = static _ => (int)Math.Min(Device.FreeMegabytes, int.MaxValue),
        [GET_TOTAL_SDCARD_SPACE] = static _ => (int)Math.Min(Device.TotalMegabytes, int.MaxValue),
        [GET_DEVICE_ID] = static _ => Device.Id,
        [GET_DEVICE_NAME] = static _ => Device.Model,
        [GET_APP_NAME] = static _ => "Velmora",
        [GET_VERSION_NAME] = static _ => App.Version,
        [GET_OS_VERSION] = static _ => Device.SystemVersion,
        [GET_SDK_VERSION] = static _ => Environment.Version.ToString(),
        [GET_CHANNEL_ID] = static _ => 0,
        [GET_CPU_ARCH] = static _ => RuntimeInformation.ProcessArchitecture.ToString(),
        [GET_PACKAGE_NAME] = static _ => App.Identifier,
        [GET_CLIENT_IP] = static _ => Device.Address,
        [GET_NETWORK_NAME] = static _ => "",
        [GET_DPI_WITH_WH] = static _ => $"{Screen.Size.X}x{Screen.Size.Y}",
        [MOVE_FILE_TO] = Move,
        [CHECK_WX_INSTALLED] = static _ => false,
    };

    /// <summary>Moves a file of the game within the game's own folder: from a path, or a folder and a name, to a folder and a name.</summary>
    private static object? Move(object[] names)
    {
        string from = Own(names.Length == 4 ? [names[0], names[1]] : [names[0]]);
        string to = Own([names[^2], names[^1]]);
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        SafeFile.Move(from, to);
        return null;
    }

    private static string Own(object[] names)
    {
        string path = Path.GetFullPath(Path.Combine([Folders.Persistent, .. names.Cast<string>()]));
        return path.StartsWith(Path.GetFullPath($"{Folders.Persistent}/"), StringComparison.Ordinal)
            ? path
            : throw new UnauthorizedAccessException($"'{path}' is not the game's.");
    }
}
