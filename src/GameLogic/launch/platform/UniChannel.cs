namespace Launch.Lua;

/// <summary>How the game reaches its platform.</summary>
public static class UniChannel
{
    /// <summary>The same platform that the framework was started for.</summary>
    public static class Platform
    {
        public static bool bAndroid => Define.IsAndroid;

        public static bool bIPhone => Define.IsIphone;

        /// <summary>Whether the platform brings accounts of the channel that sold the game.</summary>
        public static bool bChannelSDK { get; set; }
    }

    public static class Const
    {
        /// <summary>The object that gets the platform's messages.</summary>
        public const string MessageName = "UniMessageName";

        /// <summary>The platform's answer when it brings accounts.</summary>
        public const string EASESDK = "EASESDK";
    }
}
