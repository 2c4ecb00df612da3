/*
 * Tests the slots of the hero's skills through the requests that a client sends: adding, swapping,
 * removing, setting a cooldown, and inlaying or taking out assist skills. Ask turns a short text
 * into a VarStore and hands it to the matching handler, and the tests then compare the answers,
 * the slots and the location of each item. A skill moves between LocatType.Bag and LocatType.Use
 * as it enters or leaves a slot, and an assist skill as it enters or leaves a main skill. Further
 * tests cover the normal attack that comes with a weapon and the restoring of saved slots.
 */
using System.Globalization;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SlotTests : IDisposable
{
    private static readonly string[] s_skills = ["Fire,10,0.1,3", "Ice,10,0.1,4", "Gone,10,0.1,5"];

    private readonly SkillGame _game = new(s_skills);

    private string Slots => _game.Skills.skillGroup.ToString();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Skills_go_into_slots_change_places_and_come_out_again()
    {
        ServerMainSkillItem fire = SkillGame.Own("Fire", 21);
        // The words after the name are the player, the item, a text and the slot.
        Ask("Add 7 21 x 1");
        string[] told = _game.Take();
        Assert.StartsWith("51 True,7,store:{1,Fire,3,0,-1,True,3,store:{10,3,1,1,0,0,},True,2,21,SFire,", told[0], StringComparison.OrdinalIgnoreCase);
        Assert.Equal(["34 1,2,21,SFire,1,"], told[1..]);
        Assert.Equal(LocatType.Use, fire.locatType);

        SkillGame.Own("Ice", 22);
        // Slot 1 is taken by Fire. Unlike the misfits of the next test this request is answered,
        // but only with an error, and Fire stays, as the swap to slot 3 shows.
        Ask("Add 7 22 x 1");
        Assert.Equal(["0 1001,"], _game.Take());
        Ask("Swap 7 1 21 3 0");
        string answer = Assert.Single(_game.Take());
        Assert.StartsWith("55 7,3,null,1,store:{3,Fire,", answer, StringComparison.Ordinal);

        // The wish of 2 seconds is raised to the skill's own cooldown of 3, while 8 is kept as it
        // is.
        Ask("Time 7 21 0 2");
        Ask("Time 7 21 0 8");
        Assert.Equal(["57 True,7,21,3,3,", "57 True,7,21,3,8,"], _game.Take(), StringComparer.OrdinalIgnoreCase);
        // The slot in the request is 0 although Fire sits in 3: the skill is found by its id, and
        // the answer names the real slot.
        Ask("Remove 7 21 x 0");
        Assert.Equal(["53 True,7,21,3,"], _game.Take(53), StringComparer.OrdinalIgnoreCase);
        Assert.Equal((LocatType.Bag, ""), (fire.locatType, Slots));
    }

    // 21 sits in slot 0 with 31 inlaid, 22 in slot 2; 23 and 32 lie in the bag, 33 as well, but it fits no skill here.
    [Theory]
    [InlineData("Add 9 23 x 1")]
    [InlineData("Add 7 99 x 1")]
    [InlineData("Add 7 32 x 1")]
    [InlineData("Add 7 21 x 1")]
    [InlineData("Add 7 23 x 5")]
    [InlineData("Add 7 23 x -1")]
    [InlineData("Remove 7 23 x 0")]
    [InlineData("Swap 7 0 21 1 22")]
    [InlineData("Swap 7 0 22 2 21")]
    [InlineData("Swap 7 0 21 5 -1")]
    [InlineData("Swap 7 0 -1 1 -1")]
    [InlineData("Time 7 23 0 9")]
    [InlineData("Inlay 7 32 x 4 21")]
    [InlineData("Inlay 7 32 x 1 99")]
    [InlineData("Inlay 7 31 x 1 21")]
    [InlineData("Inlay 7 23 x 1 21")]
    [InlineData("Inlay 7 33 x 1 21", "Warning: ServerSkillManager::MosaicSkill failed , MainSkillId = Fire AssistSkillId = Other")]
    [InlineData("TakeOut 7 32 x 0 21", "Warning: ServerBagManager::DismantleSkill remove failed , 7,32,x,0,21,")]
    public void A_request_that_does_not_fit_changes_nothing(string request, params string[] log)
    {
        // The rows break one condition each: a foreign player, an item that is missing, of the
        // wrong kind or already in use, a slot out of range, or a swap whose ids do not match what
        // the slots hold. Rows without a log text expect that nothing is logged.
        ServerMainSkillItem fire = SkillGame.Own("Fire", 21);
        SkillGame.Own("Ice", 22);
        SkillGame.Own("Gone", 23);
        SkillGame.OwnAssist("Wide", 31, 1f);
        SkillGame.OwnAssist("Wide", 32, 1f);
        SkillGame.OwnAssist("Other", 33, 1f);
        Ask("Add 7 21 x 0");
        Ask("Add 7 22 x 2");
        Ask("Inlay 7 31 x 1 21");
        // Drops the answers to the preparation, so that any answer found below must come from the
        // request under test.
        _game.Take();
        (string slots, string item) = (Slots, fire.ToStore().ToString());
        Ask(request);
        Assert.Empty(_game.Take());
        Assert.Equal(log, _game.Log.Take());
        // The text of the slots does not show inlaid assist skills, so the stored form of Fire is
        // compared as well.
        Assert.Equal((slots, item), (Slots, fire.ToStore().ToString()));
    }

    [Fact]
    public void An_assist_skill_takes_the_place_of_another_and_the_client_hears_of_it_once()
    {
        ServerUsedSkill usedSkill = _game.Slot("Fire", 21);
        // The numbers are ratios on a base of 10 mana: 1 doubles it to 20 and 0.5 makes it 15. If
        // the first modifier stayed on after the exchange, the result would be 25.
        ServerAssistSkillItem[] assists = [SkillGame.OwnAssist("Wide", 31, 1f), SkillGame.OwnAssist("Wide", 32, 0.5f)];
        Ask("Inlay 7 31 x 1 21");
        Assert.Equal(20, usedSkill.serverSkillProp.needMP);
        Ask("Inlay 7 32 x 1 21");
        Assert.Equal(15, usedSkill.serverSkillProp.needMP);
        Assert.Equal((LocatType.Bag, LocatType.Use), (assists[0].locatType, assists[1].locatType));
        // Each inlay has its own 77, but the bag (34) and the 67 are told once for both. The
        // sorting takes the order of arrival out of the comparison.
        Assert.Equal(["77", "77", "34", "67"], _game.Take().Select(answer => answer.Split(' ')[0]).OrderByDescending(id => id == "77").ThenBy(id => id));
        Ask("TakeOut 7 32 x 0 21");
        Assert.Equal(10, usedSkill.serverSkillProp.needMP);
        Assert.Equal(LocatType.Bag, assists[1].locatType);
        Assert.Contains(_game.Take(79), answer => answer.Contains(",21,SFire,", StringComparison.Ordinal));
    }

    [Fact]
    public void What_fits_only_beside_another_assist_skill_never_takes_its_place_and_always_comes_out_again()
    {
        // Fire carries tag 14, which Opening fits, and Opening brings tag 15, the one that Other
        // needs. Other thus fits only while Opening is inlaid.
        SkillGame.Own("Fire", 21);
        SkillGame.OwnAssist("Opening", 31, 1f);
        ServerAssistSkillItem other = SkillGame.OwnAssist("Other", 32, 1f);
        Ask("Inlay 7 31 x 0 21");
        // In place 0 Other would push out the very Opening it depends on, so it is offered for
        // place 1 only.
        Assert.Equal(("31", "31 32"), (Offered(0), Offered(1)));
        Ask("Inlay 7 32 x 0 21");
        Assert.Equal(LocatType.Bag, other.locatType);
        Ask("Inlay 7 32 x 1 21");
        // Removing Opening does not throw Other out: it stays in use without its support and can
        // still be taken out, but is no longer offered afterwards.
        Ask("TakeOut 7 31 x 0 21");
        Assert.Equal(("31 32", LocatType.Use), (Offered(0), other.locatType));
        Ask("TakeOut 7 32 x 0 21");
        Assert.Equal(("31", LocatType.Bag), (Offered(0), other.locatType));

        static string Offered(int place)
        {
            VarStore store = ServerBagManager.Ins.GetAssistSkillItem(21, place);
            List<long> ids = [];
            // The store holds a count and then the items back to back. ReadStore moves the reading
            // position on, so each item must be read whole even though only its id is wanted.
            for (int left = store.GetInt(); left > 0; left--)
            {
                AssistSkillItem item = new();
                item.ReadStore(store);
                ids.Add(item.uniqueId);
            }
            return string.Join(' ', ids);
        }
    }

    [Fact]
    public void Only_weapons_change_the_normal_attack()
    {
        ServerSkillManager.Ins.WearEquip(Equip(SkillGame.Hat));
        Assert.Empty(_game.Take());
        ServerSkillManager.Ins.WearEquip(Equip(SkillGame.Sword));
        Assert.Contains($",{SkillGame.SwordSkill},", Assert.Single(_game.Take(51)), StringComparison.Ordinal);
        // The attack is still cooling down when the weapon goes. The 4 seconds run below outlast
        // its cooldown of 3, to show that no late answer 62 arrives for a skill already replaced.
        _game.Play(_game.Skills.skillGroup.GetNormalAttack()!.mainSkillUid);
        ServerSkillManager.Ins.TakeOffEquip(Equip(SkillGame.Sword));
        Assert.Contains($",{API.Config!.equip_default_skill},", Assert.Single(_game.Take(51)), StringComparison.Ordinal);
        Assert.Equal(4, _game.Skills.skillGroup.GetNormalAttack()!.index);
        _game.Host.Run(4f);
        Assert.Empty(_game.Take(62));
    }

    [Fact]
    public void The_slots_come_back_but_for_skills_that_are_no_longer_there()
    {
        // Only a device with an id can save.
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        _game.Slot("Fire", 21);
        _game.Slot("Ice", 22, 1);
        _game.Slot("Gone", 23, 2);
        ServerSkillManager.Ins.TakeOffEquip(Equip(SkillGame.Sword));
        Ask("Time 7 21 0 9");
        Ask("Swap 7 0 21 3 -1");
        _game.Play(21);
        SaveManager.Ins.ResetSave();
        ServerSkillManager.Ins.Reset();
        SaveManager.Ins.ResetSave();

        // Ice loses its item altogether, while id 23 comes back as an item that names no skill in
        // the table. Neither saved slot can be filled again.
        ServerBagManager.Ins.DestroyFromBag(ServerBagManager.Ins.GetItemInfo(22)!);
        ServerBagManager.Ins.DestroyFromBag(ServerBagManager.Ins.GetItemInfo(23)!);
        SkillGame.Own("Withdrawn", 23);
        SkillGame.OwnAssist("Wide", 31, 1f);
        ((ServerMainSkillItem)ServerBagManager.Ins.GetItemInfo(21)!).AddAssist((ServerAssistSkillItem)ServerBagManager.Ins.GetItemInfo(31)!, 0, out _);

        // As if the file of the locations were older.
        ServerItemInfo lost = SkillGame.Own("Ice", 24);
        ServerLocatManager.Ins.Set(lost, LocatType.Use);
        ServerLocatManager.Ins.Set(21, LocatType.Bag);

        // Asking for the logic after Reset rebuilds the slots from the save and then puts the
        // locations right: 21 sits in a slot and becomes Use, 24 sits in none and returns to Bag.
        // The checks use this result because _game.Skills was fetched before the reset.
        ServerSkillLogic skills = ServerSkillManager.Ins.GetPlayerSkillLogic(_game.Hero);
        Assert.Equal((LocatType.Use, LocatType.Bag), (ServerLocatManager.Ins.Get(21), lost.locatType));
        Assert.Equal("index = 3 skillId = FiremainSkillUid = 21", skills.skillGroup.ToString());
        ServerUsedSkill fire = skills.skillGroup.GetByIndex(3)!;
        // The swap, the 9 seconds and the manual play were saved; the running cast was not.
        Assert.True(fire is { active: false, manual: true, userSetTime: 9f, actualCoolTime: 9f, configCoolTime: 3f });
        // The assist skill was inlaid while the slots were unloaded, so 20 instead of 10 shows
        // that its modifier is applied on loading.
        Assert.Equal(20, fire.serverSkillProp.needMP);
        _game.Take();
        Ask("TakeOut 7 31 x 0 21");
        Assert.Single(_game.Take(67));
    }

    private static ServerEquip Equip(string itemId) => ServerItemManager.Ins.CreateEquip(new ProtoEquipInfo { UniqueId = 41, ItemId = itemId });

    /// <summary>Sends a request: its name, then its cells.</summary>
    private static void Ask(string request)
    {
        // One letter stands for the type of each cell, in the order in which they go into the
        // store: "Swap 7 1 21 3 0" with "silil" becomes text 7, int 1, long 21, int 3, long 0. A
        // request with too few words fails on the index, and an unknown name is handled as
        // "TakeOut".
        string[] words = request.Split(' ');
        (string cells, Action<VarStore> handler) = words[0] switch
        {
            "Add" => ("slsi", ServerSkillManager.Ins.AddSkill),
            "Remove" => ("slsi", ServerSkillManager.Ins.RemoveSkill),
            "Swap" => ("silil", ServerSkillManager.Ins.SwapSkill),
            "Time" => ("slif", store => ServerSkillManager.Ins.UpdateSkillCoolTime(store)),
            "Inlay" => ("slsil", ServerSkillManager.Ins.MosaicSkill),
            _ => ("slsil", (Action<VarStore>)ServerSkillManager.Ins.DismantleSkill),
        };
        VarStore store = VarStore.CreateVarStore();
        for (int i = 0; i < cells.Length; i++)
        {
            string word = words[i + 1];
            _ = cells[i] switch
            {
                's' => store.AddString(word),
                'l' => store.AddInt64(long.Parse(word, CultureInfo.InvariantCulture)),
                'f' => store.AddFloat(float.Parse(word, CultureInfo.InvariantCulture)),
                _ => store.AddInt(int.Parse(word, CultureInfo.InvariantCulture)),
            };
        }
        handler(store);
    }
}
