using System.Globalization;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace Velmora.Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    private static string? s_id;

    /// <summary>
    /// The same text at every start, on no other machine. Saves are bound to it, so it lies in a file of its own,
    /// which neither deleting the preferences nor clearing downloads touches.
    /// </summary>
    public static string Id => s_id ??= ReadOrMakeId();

    /// <summary>Whether any server can be reached. Always true, since the game server may run on this machine, without any network.</summary>
    public static bool HasNetwork => true;

    /// <summary>Kind of system and processor, such as "linux-x64".</summary>
    public static string Model => RuntimeInformation.RuntimeIdentifier;

    public static string SystemVersion => RuntimeInformation.OSDescription;

    /// <summary>The language the user reads, as two letters: "en", "zh".</summary>
    public static string Language => OperatingSystem.IsLinux() ? LanguageOfDesktop() : CultureInfo.InstalledUICulture.TwoLetterISOLanguageName;

    public static long FreeMegabytes => Disk.AvailableFreeSpace >> 20;

    public static long TotalMegabytes => Disk.TotalSize >> 20;

    /// <summary>The machine's first address in its network, or an empty text when it is in none.</summary>
    public static string Address => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .FirstOrDefault(unicast => unicast.Address.AddressFamily == AddressFamily.InterNetwork)?.Address.ToString() ?? "";

    // The runtime knows it only with the tables of all languages, of which the game needs nothing else.
    private static string LanguageOfDesktop()
    {
        string? locale = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => !string.IsNullOrEmpty(value));
        return locale?.Split('_', '.', '@')[0] is { Length: 2 or 3 } language ? language : "en";
    }

    /// <summary>Shows a web page in the user's browser. Any other kind of address is refused.</summary>
    public static void OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? page) || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning($"'{address}' is no web page.");
            return;
        }
        App.Host.OpenPage(page);
    }

    // By folder, since the user's data may lie on another disk than the system.
    private static DriveInfo Disk => new(Directory.CreateDirectory(Folders.Persistent).FullName);

    private static string ReadOrMakeId()
    {
        string path = $"{Folders.Persistent}/device-id";
        try
        {
            if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 0 } known)
            {
                return known;
            }
            string id = Guid.NewGuid().ToString("N");
            SafeFile.Write(path, Encoding.ASCII.GetBytes(id));
            return id;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The device's id cannot be kept, so nothing saved now can be loaded later: {failure.Message}");
            return Guid.NewGuid().ToString("N");
        }
    }
}
