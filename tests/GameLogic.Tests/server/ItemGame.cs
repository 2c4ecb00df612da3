using GameLogic.Client.Messages;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;

namespace Velmora.GameLogic.Tests;

/// <summary>A player with items of the game's own tables, and what the client hears of them.</summary>
internal sealed class ItemGame : IDisposable
{
    public const long Player = 12345;

    private readonly PanelGame _game;
    private readonly List<string> _answers = [];

    /// <param name="realTime">For those who talk with a game server.</param>
    public ItemGame(bool realTime = false)
    {
        _game = new PanelGame(realTime);
        AllocUtils.Init(new HashSet<string> { "GameLogic" });
        // Only a device with an id can save.
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        ServerPropertyFactory.Ins.Load();
        ServerBuffFactory.Ins.Init();
        ServerSkillManager.Ins.Load();
        foreach (NetEventId answer in Enum.GetValues<NetEventId>().Where(id => id.ToString().StartsWith("SERVER_", StringComparison.Ordinal)))
        {
            API.NetEvent.Add(answer, store => _answers.Add($"{(int)answer} {store}"));
        }
        Host.RunUntil(static () => API.Config is not null);
        _game.Log.Take();
    }

    public HeadlessHost Host => _game.Host;

    public static ProtoEquipInfo Equip(long uniqueId, string itemId, params ProtoEquipDyProp[] attributes) =>
        new() { UniqueId = uniqueId, ItemId = itemId, AttrPackInfo = new ProtoEquipAttrPackInfo { BaseProp = { attributes } } };

    public static ProtoPropsInfo Props(long uniqueId, string itemId) => new() { UniqueId = uniqueId, ItemId = itemId, ItemType = 1 };

    public static ProtoMainSkillItem Skill(long uniqueId, string itemId) => new() { UniqueId = uniqueId, ItemId = itemId, ItemType = 2 };

    public static ProtoAssistSkillItem Assist(long uniqueId, string itemId) => new() { UniqueId = uniqueId, ItemId = itemId, ItemType = 3 };

    /// <summary>Ends the player's stay and lets him in again, with what is saved on this device.</summary>
    public static ServerSkillLogic LogIn(G2C_GetUserInfo userInfo)
    {
        SaveManager.Ins.ResetSave();
        ServerBagManager.Ins.Reset();
        ServerEquipManager.Ins.Reset();
        ServerSkillManager.Ins.Reset();
        ServerUnitManager.Ins.Reset();
        ServerLocatManager.Ins.Reset();
        ServerAssistManager.Ins.Reset();
        ServerItemManager.Ins.Load(userInfo);
        ServerPlayerProp player = ServerUnitManager.Ins.CreatePlayer(userInfo);
        ServerSkillLogic skills = ServerSkillManager.Ins.GetPlayerSkillLogic(player);
        ServerEquipManager.Ins.InitPlayer(player, skills);
        return skills;
    }

    /// <summary>What was logged since the last call, apart from ordinary lines.</summary>
    public string[] TakeWarnings() => [.. _game.Log.Take().Where(line => !line.StartsWith("Info", StringComparison.Ordinal))];

    /// <summary>The answers with these numbers since the last call.</summary>
    public string[] Take(params int[] ids)
    {
        // A request, a task that it starts, and the task's answer each take a frame.
        for (int i = 0; i < 4; i++)
        {
            Host.Step();
        }
        string[] taken = [.. _answers.Where(answer => ids.Contains(int.Parse(answer.Split(' ')[0])))];
        _answers.Clear();
        return taken;
    }

    public void Dispose() => _game.Dispose();
}
