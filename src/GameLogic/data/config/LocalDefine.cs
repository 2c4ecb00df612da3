namespace Launch;

/// <summary>What the launch shows and reads before anything is downloaded.</summary>
public static class LocalDefine
{
    public const string GuidePanel = "Local/Prefabs/UI/GuideBackPanel";
    public const string MessageBox = "Local/Prefabs/UI/MessageBox";
    public const string ExplainPanel = "Local/Prefabs/UI/ExplainPanel";
    public const string Version = "Local/Config/Version";
    public const string Login = "Local/Config/Login";
    public const string Config = "Local/Config/";
    public const string Textures = "Local/Textures/";
    public const string BGTextures = "Texture/Background/";
    public const string TouchEffect = "Local/Prefabs/UI/fx10022";

    public static string LogoPath => $"{Textures}Logo_{Language.LanguageVersion}";
}
