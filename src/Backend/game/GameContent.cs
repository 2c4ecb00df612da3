using GameLogic.Client;
using GameLogic.Data;
using Launch;
using Velmora.BasicLib.Assets;
using Velmora.BasicLib.Utils;
using Velmora.Engine;
using Velmora.Lanuch.Manager;
using Language = Launch.Language;

namespace Velmora.Backend;

/// <summary>What the game server needs of the game's content, taken on the main thread.</summary>
public sealed class GameContent
{
    private GameContent(Func<string, string?> read, int version, Func<string, string> textOf)
    {
        Tables = GameTables.Files.ToDictionary(static file => file, file => read(ResourceDefine.SERIALIZER_PATH + file) ?? "");
        Version = version;
        TextOf = textOf;
        PacketKey = Packet.Key;
    }

    /// <summary>The tables as they are written, by their names.</summary>
    internal IReadOnlyDictionary<string, string> Tables { get; }

    internal int PacketKey { get; }

    /// <summary>The number of the content's version. Older games are not let in.</summary>
    internal int Version { get; }

    /// <summary>Gives the text of a key, in the language of whoever plays here. Any thread may ask.</summary>
    internal Func<string, string> TextOf { get; }

    /// <summary>That of the game in this process, with all installed updates, once its launch has ended.</summary>
    public static GameContent OfGame()
    {
        TextManager texts = API.Text;
        return new GameContent(Read, GameLogic.Data.Config.LocalNumberVersion, texts.GetUIString);

        static string? Read(string key)
        {
            TextAsset? asset = AssetSystem.Ins.LoadAsset<TextAsset>(key);
            string? text = asset == null ? null : asset.Text;
            AssetSystem.Ins.UnloadAsset(key);
            return text;
        }
    }

    /// <summary>What comes with the program, for a server without a game. It speaks the machine's language.</summary>
    public static GameContent Packaged()
    {
        Language.LanguageVersion = Device.Language == "zh" ? Language.LanguageType.China : Language.LanguageType.English;
        ResourceDefine.InitAllPath();
        Dictionary<int, string> texts = [];
        new TextManager().ReadString(Read(ResourceDefine.LANGUAGE_PATH + "UiString"), texts);
        int version = Read(LocalDefine.Version)?.Split('|') is [_, string number, ..] ? StringUtils.IntParse(number, 0) : 0;
        return new GameContent(Read, version, key => texts.GetValueOrDefault(StringHash.Of(key), key));

        static string? Read(string key)
        {
            TextAsset? asset = Resources.Load<TextAsset>(key);
            return asset == null ? null : asset.Text;
        }
    }
}
