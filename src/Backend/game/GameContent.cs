using System.Reflection;
using GameLogic.Client;
using GameLogic.Data;
using Launch;
using Velmora.BasicLib.Assets;
using Velmora.BasicLib.Utils;
using Velmora.Engine;
using Velmora.Lanuch.Manager;
using Language = Launch.Language;

namespace Velmora.Backend;

/// <summary>What the game server needs of the game's content. It is made on the main thread; then any thread may read it.</summary>
public sealed class GameContent
{
    private readonly Func<string, string?> _load;

    private GameContent(Func<string, string?> load, int version, Func<string, string> textOf)
    {
        _load = load;
        Version = version;
        TextOf = textOf;
        PacketKey = Packet.Key;
        Config = Table<GameConfig>();
        Heroes = Table<HeroSerializer>();
        Monsters = Table<MonsterSerializer>();
        Levels = Table<GameLevelConfigSerializer>();
        DropPackages = Table<DropPackageSerializer>();
        Equipment = Table<EquipmentSerializer>();
        Props = Table<PropsSerializer>();
        SkillItems = Table<SkillItemSerializer>();
        AssistSkills = Table<AssistSkillSerializer>();
        SkillBuffs = Table<SkillBuffSerializer>();
        EquipStore = Table<EquipStoreSerializer>();
        SkillStore = Table<SItemStoreSerializer>();
    }

    internal int PacketKey { get; }

    /// <summary>The number of the content's version. Older games are not let in.</summary>
    internal int Version { get; }

    /// <summary>Gives the text of a key, in the language of whoever plays here.</summary>
    internal Func<string, string> TextOf { get; }

    internal GameConfig Config { get; }

    internal HeroSerializer Heroes { get; }

    internal MonsterSerializer Monsters { get; }

    internal GameLevelConfigSerializer Levels { get; }

    internal DropPackageSerializer DropPackages { get; }

    internal EquipmentSerializer Equipment { get; }

    internal PropsSerializer Props { get; }

    internal SkillItemSerializer SkillItems { get; }

    internal AssistSkillSerializer AssistSkills { get; }

    internal SkillBuffSerializer SkillBuffs { get; }

    internal EquipStoreSerializer EquipStore { get; }

    internal SItemStoreSerializer SkillStore { get; }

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

    /// <summary>A table of the server's own: those of the game go when the game does not need them for a while.</summary>
    private T Table<T>() where T : Serializer, new()
    {
        string key = ResourceDefine.SERIALIZER_PATH + typeof(T).GetCustomAttribute<SerializerTypeAttribute>()!.fileName;
        string text = _load(key) ?? throw new FileNotFoundException($"The table {key} is missing.");
        T table = new();
        table.Read(new TableText(key, text));
        table.Init();
        return table;
    }
}
