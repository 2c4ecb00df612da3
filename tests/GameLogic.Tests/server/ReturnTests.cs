using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class ReturnTests : IDisposable
{
    private static readonly G2C_GetUserInfo s_hero = new()
    {
        Level = 20,
        Equips = { ItemGame.Equip(1, "EWM021001N"), ItemGame.Equip(2, "EHM022001R"), ItemGame.Equip(3, "EHM021001N") },
        MainSkills = { ItemGame.Skill(11, "SItem_FireBall"), ItemGame.Skill(12, "SItem_FireBall") },
        AssistSkills = { ItemGame.Assist(21, "AItem_AstCopyFlight") },
    };

    private readonly string _home = Directory.CreateTempSubdirectory("velmora-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Theory]
    [InlineData("logout")]
    [InlineData("quit")]
    [InlineData("kill")]
    public void Who_comes_back_finds_everything_as_he_left_it(string end)
    {
        string home = Path.Combine(_home, "first"), arranged;
        using (ServerGame game = new(home))
        {
            Enter(game);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 11L, "", 1);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 12L, "", 2);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_SWAP_SKILL_INFO, ServerGame.Hero, 1, 11L, 3, -1L);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_UPDATE_SKILL_INFO, ServerGame.Hero, 11L, 0, 9f);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, ServerGame.Hero, 21L, "", 3, 11L);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, (int)ItemType.Equip, 1L);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, (int)ItemType.Equip, 3L);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, (int)ItemType.Equip, 2L);
            game.Host.Run(0.2f);
            arranged = Arranged();
            Assert.Equal("2:12@0 3:11@9 4:Skill_SwordCombo | 21 in 11 at 3 | 1 Use 2 Use 3 Bag | 11 Use 12 Use 21 Use", arranged);
            if (end == "logout")
            {
                API.Scene.ResetGame();
                Enter(game);
                Assert.Equal(arranged, Arranged());
                return;
            }
            if (end == "kill")
            {
                // What is done each minute, and then nothing more.
                SaveManager.Ins.SaveDirty();
                game.Host.Run(0.5f);
                Copy(home, home = Path.Combine(_home, "second"));
            }
        }
        using ServerGame next = new(home);
        Enter(next);
        Assert.Equal(arranged, Arranged());
    }

    [Fact]
    public void Slots_that_another_device_has_saved_are_none()
    {
        using (ServerGame game = new(_home))
        {
            Enter(game);
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 11L, "", 1);
            game.Settle();
            API.Scene.ResetGame();
        }
        File.WriteAllText(Directory.GetFiles(_home, "device-id", SearchOption.AllDirectories).Single(), "another");
        using ServerGame next = new(_home);
        Enter(next);
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 11L, "", 3);
        ServerGame.Ask(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, ServerGame.Hero, 21L, "", 0, 11L);
        VarStore told = next.Await(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_SINGLE_UPDATE)[^1].Store;
        Assert.Equal((11L, 3), (told.GetInt64(1), told.GetStore(2)!.GetInt(0)));
    }

    private static void Enter(ServerGame game)
    {
        game.Enter(s_hero.Clone());
        game.Await(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA);
    }

    /// <summary>Slots with their skills and intervals, the inlaid skill, and where all items are.</summary>
    private static string Arranged()
    {
        IEnumerable<string> slots = ServerSkillManager.Ins.GetSkillLogic(ServerGame.Hero)!.skillGroup.skillList.OfType<ServerUsedSkill>()
            .Select(static slot => slot.index == 4 ? $"4:{slot.skillId}" : $"{slot.index}:{slot.mainSkillUid}@{slot.userSetTime}");
        ServerAssistSkillItem assist = (ServerAssistSkillItem)ServerBagManager.Ins.GetSkillItem(21)!;
        IEnumerable<string> equips = new[] { 1L, 2L, 3L }.Select(static id => ServerEquipManager.Ins.Get(id) ?? ServerBagManager.Ins.GetEquip(id)!).Select(Place);
        IEnumerable<string> skills = new[] { 11L, 12L, 21L }.Select(static id => Place(ServerBagManager.Ins.GetSkillItem(id)!));
        return $"{string.Join(' ', slots)} | 21 in {assist.mainSkillUid} at {assist.index} | {string.Join(' ', equips)} | {string.Join(' ', skills)}";
    }

    private static string Place(ServerItemInfo item) => $"{item.uniqueId} {item.locatType}";

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
