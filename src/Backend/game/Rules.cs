using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using Google.Protobuf;

namespace Velmora.Backend;

/// <summary>Chances, prices, rewards and limits. Knows neither who is connected nor how things are kept.</summary>
internal sealed class Rules(GameTables tables, Random random)
{
    public const int AccountLength = 64;
    public const int NameLength = 12;
    public const int ChatLength = 500;
    public const int ChatLines = 120;
    public const int TitleLength = 40;
    public const int LetterLength = 2000;
    public const int MailCount = 100;
    public const int RankCount = 100;

    /// <summary>How many items of one connection lie on the ground at most; older ones go.</summary>
    public const int GroundCount = 100;

    /// <summary>How many places a screen has around a monster for what it leaves.</summary>
    public const int LootCount = 9;

    /// <summary>Worn pieces are not in the bag, and only the game knows which these are.</summary>
    private const int WornCount = (int)EquipType.Length;

    private const int FirstLevel = 1001;

    /// <summary>The weights of such a package are thousandths, so it may bring nothing. All others always bring something.</summary>
    private const int UncertainPackage = 1;

    private const int Rare = 3;

    public static readonly TimeSpan MailLife = TimeSpan.FromDays(30);

    private static readonly TimeSpan s_shortestAbsence = TimeSpan.FromMinutes(5);
    // The player reads this number in the text "OfflineGiftPanel_Desc".
    private static readonly TimeSpan s_longestAbsence = TimeSpan.FromHours(12);
    private static readonly TimeSpan s_absencePerItem = TimeSpan.FromHours(2);

    /// <summary>How many items a hero can own.</summary>
    public int Room => tables.Config.bagItemMax + WornCount;

    public static readonly Hero Beginner = new() { Id = 0, Level = 1, GateLevel = FirstLevel, SeenAt = 0 };

    /// <summary>The letter that waits for a new hero, and what is in it.</summary>
    public static (Mail Letter, string Item) Welcome(Hero hero, long now) =>
        (new Mail { Hero = hero.Id, IsOfficial = true, Title = "Mail_Welcome_Title", Content = "Mail_Welcome", Gold = 60, SentAt = now }, "PCasket_Clay");

    /// <summary>Tells a player that his hero's file was damaged.</summary>
    public static Mail Damage(long hero, long now) => new() { Hero = hero, IsOfficial = true, Title = "Mail_Damage_Title", Content = "Mail_Damage", SentAt = now };

    public static bool IsName(string name) => !string.IsNullOrWhiteSpace(name) && name.Length <= NameLength && !name.Any(char.IsControl);

    /// <summary>A number that nobody guesses, and that neither the game nor the server's own counter gives to anything.</summary>
    public long RandomId() => random.NextInt64(1L << 52, long.MaxValue);

    /// <summary>An item with everything about it that chance decides; null when the tables do not know it.</summary>
    public Item? Make(string name, long id)
    {
        ItemType type = (ItemType)ItemUtils.GetItemType(name);
        IMessage? record = type switch
        {
            ItemType.Equip when tables.Equipment.GetEquipInfo(name) is { } row => new ProtoEquipInfo { AttrPackInfo = ItemRolls.Attributes(row, random) },
            ItemType.Props when tables.Props.GetPropsInfo(name) is not null => new ProtoPropsInfo(),
            ItemType.MainSkill when tables.SkillItems.GetSkillItem(name) is not null => new ProtoMainSkillItem(),
            ItemType.AssistSkill when tables.SkillItems.GetSkillItem(name) is { } row => MakeAssistSkill(row, id),
            _ => null,
        };
        if (record is null)
        {
            return null;
        }
        // All kinds of item begin with the same fields.
        record.MergeFrom(new ProtoPropsInfo { UniqueId = id, ItemId = name, ItemType = (int)type, LocatType = (int)LocatType.Bag }.ToByteArray());
        return new Item(id, name, type, record);
    }

    /// <summary>Whether everybody hears of it when somebody gets the item.</summary>
    public bool IsFamous(Item item) => item.Type == ItemType.Equip && tables.Equipment.GetEquipInfo(item.Name)?.quality >= Rare;

    /// <summary>What the merchants pay. What is no longer in the tables is worth nothing.</summary>
    public int SellPrice(Item item) => item.Type switch
    {
        ItemType.Equip => tables.Equipment.GetEquipInfo(item.Name)?.sellPrice ?? 0,
        ItemType.Props => tables.Props.GetPropsInfo(item.Name)?.sellPrice ?? 0,
        _ => tables.SkillItems.GetSkillItem(item.Name)?.sellPrice ?? 0,
    };

    public (string[] Items, int Price)? EquipmentOffer(int number) =>
        tables.EquipStore.GetSingleStoreInfo().Concat(tables.EquipStore.GetSuitStoreInfo()).FirstOrDefault(offer => offer.iD == number) is { } found
            ? (found.equipID, found.price)
            : null;

    public (string[] Items, int Price)? SkillOffer(int number) =>
        tables.SkillStore.GetMainStoreInfos().Concat(tables.SkillStore.GetAssistStoreInfos()).FirstOrDefault(offer => offer.id == number) is { } found
            ? ([found.skillItemID], found.price)
            : null;

    /// <summary>What a casket holds; null when it is none.</summary>
    public string? Open(Item casket) => tables.Props.GetPropsInfo(casket.Name) is { useType: 0 } row ? Draw(row.extra) : null;

    /// <summary>
    /// The items by which the hero still has to learn, and which he meets by this level: one more in each of the first levels, so
    /// that there is something new in all of them.
    /// </summary>
    public IEnumerable<string> GuideItems(Hero hero, int level) => OpenGuides(hero).Where(guide => level >= guide.Level).Select(static guide => guide.Item);

    /// <summary>Whether only a later level teaches the hero what to do with the item, so that he must not find it here by chance.</summary>
    public bool IsTooEarly(Hero hero, int level, string item) => OpenGuides(hero).Any(guide => guide.Item == item && level < guide.Level);

    /// <summary>
    /// Where a monster was killed. The number may mean levels of several maps, so the monster decides: it is the one in which he
    /// occurs. Null when there is none, or the hero cannot be there yet.
    /// </summary>
    public (MonsterInfo Monster, GameLevelConfigInfo Level)? FindKill(Hero hero, string monsterId, int level)
    {
        if (tables.Monsters.GetMonsterInfoByEnemyId(monsterId) is not { } monster)
        {
            return null;
        }
        GameLevelConfigInfo? found = LevelsWith(level, hero).FirstOrDefault(
            row => row.bossConfigID == monsterId || Array.Exists(row.enemyConfigID, enemy => enemy.ItemName == monsterId));
        return found is null ? null : (monster, found);
    }

    /// <summary>Gives the hero what the monster is worth, and says what it leaves.</summary>
    public List<string> Reward(Hero hero, MonsterInfo monster, GameLevelConfigInfo level)
    {
        hero.Gold += monster.gold * (long)tables.Config.goldRatio;
        Learn(hero, monster.exp);
        bool hasTreasure = monster.enemyType == 0 && (FightMapType)level.mapType is >= FightMapType.LowEquipScene and <= FightMapType.HighSkillItemScene;
        return Draw(hasTreasure ? level.rewardList : monster.dropPackage, Math.Min(monster.dropNum, LootCount));
    }

    /// <summary>Whether this level of the normal map is open to the hero.</summary>
    public static bool CanEnter(Hero hero, int level) => level <= hero.GateLevel;

    /// <summary>Opens the next level, so that whoever goes home in between comes back to where he was. The last one leads to itself.</summary>
    public void Pass(Hero hero, int level)
    {
        hero.GateLevel = Math.Max(hero.GateLevel, NormalLevel(level + 1)!.levelID);
        hero.Gifts = Math.Min(hero.Gifts + 1, tables.Config.gateGiftMax);
    }

    public List<string> OpenGifts(Hero hero)
    {
        List<string> items = Draw(HighestPassed(hero)?.rewardList ?? "", hero.Gifts);
        hero.Gifts = 0;
        return items;
    }

    /// <summary>Gives the hero what he earned while he was away; null when that was too short. He finds no more items than he has room for.</summary>
    public (int Gold, int Exp, List<string> Items)? Reward(Hero hero, TimeSpan absence, int room)
    {
        if (absence < s_shortestAbsence || HighestPassed(hero) is not { } level)
        {
            return null;
        }
        TimeSpan counted = absence < s_longestAbsence ? absence : s_longestAbsence;
        int minutes = (int)counted.TotalMinutes, gold = minutes * level.offlineGold, exp = minutes * level.offlineExp;
        hero.Gold += gold;
        Learn(hero, exp);
        return (gold, exp, Draw(level.rewardList, Math.Clamp((int)(counted / s_absencePerItem), 0, Math.Max(room, 0))));
    }

    private void Learn(Hero hero, int exp)
    {
        long total = (long)hero.Exp + exp;
        while (total >= ExpToLeave(hero.Level) && HasLevel(hero.Level + 1))
        {
            total -= ExpToLeave(hero.Level);
            hero.Level++;
        }
        hero.Exp = (int)Math.Min(total, ExpToLeave(hero.Level));

        int ExpToLeave(int level) => tables.Heroes.GetHeroInfo(level).needExp;
        // Beyond the last level the table gives its row.
        bool HasLevel(int level) => tables.Heroes.GetHeroInfo(level).level == level;
    }

    /// <summary>What the hero still has to be taught by an item, and the first level in which he finds it.</summary>
    private IEnumerable<(GuidanceType Type, string Item, int Level)> OpenGuides(Hero hero)
    {
        (GuidanceType Type, string Item, int Level)[] guides =
        [
            (GuidanceType.WearEquip, tables.Config.guideEquip, FirstLevel),
            (GuidanceType.UseSkill, tables.Config.guideSkill, FirstLevel + 1),
            (GuidanceType.UseAssistSkill, tables.Config.guideAst, FirstLevel + 2),
        ];
        return guides.Where(guide => !GuidanceUtils.GetGuidance(hero.Guides, guide.Type));
    }

    private IEnumerable<GameLevelConfigInfo> LevelsWith(int level, Hero hero)
    {
        if (CanEnter(hero, level) && NormalLevel(level) is { } normal)
        {
            yield return normal;
        }
        for (FightMapType map = FightMapType.LowEquipScene; map <= FightMapType.HighSkillItemScene; map++)
        {
            if (tables.Levels.GetMatchLevelInfo((int)map, level) is { } row)
            {
                yield return row;
            }
        }
        if (EndlessLevel(FightMapType.ManualScene, level) is { } manual)
        {
            yield return manual;
        }
    }

    /// <summary>The level by which he is rewarded; the first one when he has passed none.</summary>
    private GameLevelConfigInfo? HighestPassed(Hero hero) => NormalLevel(Math.Max(hero.GateLevel - 1, FirstLevel));

    private GameLevelConfigInfo? NormalLevel(int level) => EndlessLevel(FightMapType.NormalScene, level);

    /// <summary>The level of a map in which the table's last row holds for all further levels.</summary>
    private GameLevelConfigInfo? EndlessLevel(FightMapType map, int level) =>
        tables.Levels.GetTypeLevelInfos((int)map) is { } rows && level >= rows.Keys.Min() ? tables.Levels.GetLevelInfo((int)map, level) : null;

    private List<string> Draw(string package, int times) => [.. Enumerable.Range(0, times).Select(_ => Draw(package)).OfType<string>()];

    private string? Draw(string package)
    {
        if (tables.DropPackages.GetPackInfo(package) is not { } row)
        {
            return null;
        }
        int total = row.dropList.Sum(static item => item.ItemVaule);
        int left = random.Next(row.packageType == UncertainPackage ? Math.Max(total, 1000) : total);
        foreach (SI_KeyValue item in row.dropList)
        {
            if (left < item.ItemVaule)
            {
                return item.ItemName;
            }
            left -= item.ItemVaule;
        }
        return null;
    }

    private ProtoAssistSkillItem? MakeAssistSkill(SkillitemInfo item, long id)
    {
        if (tables.SkillBuffs.GetSkillBuff(item.skillBuff) is not { } buff || tables.AssistSkills.GetAssistSkill(item.skillID) is not { } skill)
        {
            return null;
        }
        ProtoAssistSkillItem record = new() { DynamicBuffInfo = ItemRolls.Modifier(buff, random) };
        // Modifiers are told apart by their ids.
        record.DynamicBuffInfo.UniqueId = id;
        record.SkillCorrInfos.AddRange(skill.skillValue.values.Select(correction => ItemRolls.Correction(correction, random)));
        return record;
    }
}
