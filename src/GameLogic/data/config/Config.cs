using Launch;

namespace GameLogic.Data;

/// <summary>
/// What operators decide: where the servers are, what this client may do, what players are told. It comes with the
/// program and from documents of the update server. Whatever cannot be read leaves the defaults.
/// </summary>
public static partial class Config
{
    /// <summary>Where this build is sold.</summary>
    public static EnumArea Area => Enum.TryParse(BuildSettings.Get("Area"), out EnumArea area) ? area : EnumArea.Area_China;

    public static bool bChina => Area == EnumArea.Area_China;

    public static bool bTaiWan => Area == EnumArea.Area_Taiwan;

    public static bool bInternational => true;

    /// <summary>The area in the ids of addresses.</summary>
    public static string GetArea => Area switch
    {
        EnumArea.Area_China => "_China",
        EnumArea.Area_Taiwan => "_Taiwan",
        EnumArea.Area_Europe => "_Europe",
        EnumArea.Area_Korea => "_Korea",
        EnumArea.Area_Japan => "_Japan",
        EnumArea.Area_SoutheastAsia => "_SoutheastAsia",
        EnumArea.Area_Internet => "_Interal",
        _ => "",
    };

    /// <summary>The version of the packaged resources, for people to read.</summary>
    public static string? LocalVersion { get; set; }

    /// <summary>The same as a number, which the game server is told at the login.</summary>
    public static int LocalNumberVersion { get; set; }

    /// <summary>The version of the installed program. The update server has a folder for each.</summary>
    public static string? InstallationVersion { get; set; }

    /// <summary>The application's name in the system that it runs on.</summary>
    public static string BundleIdentifier { get; set; } = "";

    public static string? mediaId { get; set; }

    public static EunmChannelType ChannelType { get; set; }

    public enum EnumArea
    {
        None,
        Area_China,
        Area_Taiwan,
        Area_Europe,
        Area_Korea,
        Area_Japan,
        Area_SoutheastAsia,
        Area_Internet,
    }

    public enum EunmChannelType
    {
        NONE,
        AppStore,
        COOLPAD,
    }
}
