namespace Launch;

/// <summary>What the launch knows about this build and its versions.</summary>
public static partial class LaunchInfo
{
    public const string Remote_Assetbundle = "Remote_Assetbundle";
    public const string Local_StreamAsset = "Local_StreamAsset";
    public const string MessageName = "MessageName";

    public enum EnumVersion
    {
        None,
        Dev,
        Des,
        Qa,
        Out,
        Test,
        InnerQa,
        InnerOut,
    }

    public enum UseLibState
    {
        Dev,
        StreamingAssets,
        RemoteAssetBundle,
    }

    /// <summary>For whom this build is made: Out for players, the others for those who make the game.</summary>
    public static EnumVersion CurVersion => Enum.TryParse(BuildSettings.Get("Kind"), out EnumVersion kind) ? kind : EnumVersion.Out;

    /// <summary>The name of the kind of build; ids of addresses begin with it.</summary>
    public static string GetVersion => CurVersion.ToString();

    /// <summary>Which entry of the address list this installation uses. Without one the kind of build decides.</summary>
    public static string? strAdressId { get; private set; }

    /// <summary>The version of the packaged assets.</summary>
    public static int LocalAssetVersion { get; set; }

    // The rest is there for scripts.
    public static string GameLibVersion { get; set; } = "";

    public static string GameLogicLibVersion { get; set; } = "";

    public static string ResVersion { get; set; } = "";

    public static string ResourceVersion { get; set; } = "";

    public static UseLibState useLibState { get; set; }

    public static bool bANYSDK { get; set; }

    public static bool AssetSystemSpecified { get; set; }

    public static bool bDebugModel { get; set; }

    public static void SetAdressID(string adressId)
    {
        LogUtils.Log("SetAdressID : ", adressId);
        strAdressId = adressId;
    }

    /// <summary>Where the update server is, by its domain or by its IP address; empty when no address is known.</summary>
    public static string GetResServerPath(bool domain) =>
        Config.GetUpdaterAddress() is { } address ? domain ? address.strDomainAddress : address.strIPAddress : "";
}
