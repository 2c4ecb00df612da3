/*
 * Checks equipment, drop packages, levels and shop offers row by row, and reports values that
 * cannot be read or that name nothing. CheckAttributes reads the attribute texts of equipment, and
 * CheckItems looks up item IDs for both packages and levels. Levels are compared with the package
 * they reward, so the packages are indexed before the levels are visited.
 */
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Equipment gives attributes that there are, and whatever is dropped or shown is an item.</summary>
internal sealed class ItemsWork : TableRule
{
    internal override void Check(TableBook book)
    {
        foreach (EquipmentInfo equip in book.Rows<EquipmentInfo>())
        {
            CheckAttributes(book, equip, nameof(equip.baseAttr), equip.baseAttr);
            CheckAttributes(book, equip, nameof(equip.randAttr), equip.randAttr);
            // A single entry passes whatever its weight. Several need a sum of at least 1: the
            // weights 0 and 0 are reported, 0 and 1 are not.
            if (equip.randCount.Length == 0 || (equip.randCount.Length > 1 && equip.randCount.Sum(count => count.ItemVaule) < 1))
            {
                book.Report(equip, nameof(equip.randCount), "nothing says how many attributes are drawn; '0:1' draws none.");
            }
            if (equip.equipType == (int)EquipType.Weapon && equip.normalSkill == "")
            {
                book.Report(equip, nameof(equip.normalSkill), "a weapon needs a skill.");
            }
        }
        foreach (DropPackageInfo package in book.Rows<DropPackageInfo>())
        {
            CheckItems(book, package, nameof(package.dropList), package.dropList.Select(item => item.ItemName));
            int weights = package.dropList.Sum(item => item.ItemVaule);
            // For this package type a sum below 1000 is allowed: 900 passes, 600 and 500 make 1100
            // and are reported.
            if (package.packageType == 1 && weights > 1000)
            {
                book.Report(package, nameof(package.dropList), $"the weights are thousandths, but add up to {weights}.");
            }
        }
        // The first row of a repeated packageID is kept, because ToDictionary would throw on a
        // second one.
        Dictionary<string, DropPackageInfo> packages = book.Rows<DropPackageInfo>().DistinctBy(package => package.packageID).ToDictionary(package => package.packageID);
        foreach (GameLevelConfigInfo level in book.Rows<GameLevelConfigInfo>())
        {
            CheckItems(book, level, nameof(level.dropListShow), level.dropListShow);
            // A rewardList that names no package is passed over here without a report.
            if ((FightMapType)level.mapType is not (FightMapType.NormalScene or FightMapType.ManualScene) && packages.TryGetValue(level.rewardList, out DropPackageInfo? package))
            {
                foreach (string item in level.dropListShow.Except(package.dropList.Select(item => item.ItemName)))
                {
                    book.Report(level, nameof(level.dropListShow), $"{package.packageID} does not have '{item}', which the player is promised.");
                }
            }
        }
        // The game server is told no more than the number.
        foreach (SItemStoreInfo offer in book.Rows<SItemStoreInfo>().GroupBy(offer => offer.id).SelectMany(offers => offers.Skip(1)))
        {
            book.Report(offer, nameof(offer.id), $"there is an offer {offer.id} already, be it on the other page.");
        }
    }

    private static void CheckAttributes(TableBook book, EquipmentInfo equip, string column, string text)
    {
        foreach (string entry in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            // Both bounds must fit a short and may be equal: "AtkAdd,10,10" passes, while
            // "AtkAdd,20,10" and "AtkAdd,1,40000" do not. The name is looked up only once the form
            // is right, so an entry gets one report at most.
            if (entry.Split(',') is not [string name, string least, string most] || !short.TryParse(least, out short low) || !short.TryParse(most, out short high) || high < low)
            {
                book.Report(equip, column, $"'{entry}' should be like AtkAdd,10,20.");
            }
            else if (!Enum.GetNames<Bonus>().Contains(name))
            {
                book.Report(equip, column, $"there is no attribute '{name}'.");
            }
        }
    }

    // The first letter of an item says what it is.
    private static void CheckItems(TableBook book, object row, string column, IEnumerable<string> items)
    {
        foreach (string item in items)
        {
            // An empty ID yields the character '\0', which falls to null like an unknown letter
            // and is reported without a lookup.
            Type? table = item.FirstOrDefault() switch { 'E' => typeof(EquipmentInfo), 'P' => typeof(PropsInfo), 'S' or 'A' => typeof(SkillitemInfo), _ => null };
            if (table is null || !book.Has(table, item))
            {
                book.Report(row, column, $"there is no item '{item}'.");
            }
        }
    }
}
