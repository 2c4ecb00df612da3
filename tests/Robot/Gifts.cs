using System.Globalization;
using GameLogic.Client;
using GameLogic.Combat;
using Velmora.Backend;
using Velmora.BasicLib.Store;

namespace Velmora.Robot;

/// <summary>Has the game's own server give the hero things, which come as all others do.</summary>
internal static class Gifts
{
    private const string Gold = "gold:";

    public static async Task Give(Step step, float patience)
    {
        long gold = 0;
        List<string> items = [];
        while (!step.IsAtEnd)
        {
            string word = step.Word("an item");
            if (word.StartsWith(Gold, StringComparison.Ordinal))
            {
                gold += long.TryParse(word[Gold.Length..], CultureInfo.InvariantCulture, out long amount) ? amount : throw new Fault($"'{word}' is no amount");
            }
            else
            {
                items.Add(word);
            }
        }
        DynamicUnit? hero = UnitManager.Ins.player;
        if (hero == null || Servers.Game is not { } server)
        {
            throw new Fault("there is no hero, or he is on a server of others");
        }
        long before = ((PlayerProp)hero.unitProp).gold;
        long[] ids = server.Give(long.Parse(hero.unitId, CultureInfo.InvariantCulture), gold, items.Select(static item => item.Split('@')[0]));
        if (ids.Length != items.Count)
        {
            throw new Fault("the server does not know one of the items, or the bag is full");
        }
        await Player.Until(() => Array.TrueForAll(ids, Owns) && ((PlayerProp)hero.unitProp).gold >= before + gold ? true : throw new Fault("they do not arrive"), patience);
        for (int i = 0; i < ids.Length; i++)
        {
            if (items[i].Split('@') is [string name, string slot])
            {
                Equip(hero, ids[i], name, int.TryParse(slot, CultureInfo.InvariantCulture, out int index) ? index : throw new Fault($"'{slot}' is no slot"));
            }
        }
    }

    private static bool Owns(long id) => API.DataService.bagData!.GetItems().Exists(item => item.uniqueId == id);

    /// <summary>Puts a main skill into a slot, in the place of what is there.</summary>
    private static void Equip(DynamicUnit hero, long id, string name, int slot)
    {
        if (hero.skillGroup.GetSkillByIndex(slot) is { skillId.Length: > 0 } old)
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, VarStore.CreateVarStore().AddString(hero.unitId).AddInt64(old.mainSkillUId));
        }
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, VarStore.CreateVarStore().AddString(hero.unitId).AddInt64(id).AddString(name).AddInt(slot));
    }
}
