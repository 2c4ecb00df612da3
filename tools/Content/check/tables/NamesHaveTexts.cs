/*
 * Builds the text keys that rows call for and reports those that the texts lack. Check loads the
 * known keys and the book into fields, on which the other methods rely, and then goes through task
 * texts, skills, items and levels. All of them end in the last Find, which collects each key in
 * Wanted and compares it with the known ones. Wanted is therefore complete only after Check has
 * run.
 */
using System.Reflection;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>What the player sees of a row has its text, as soon as there are texts at all.</summary>
internal sealed class NamesHaveTexts : TableRule
{
    /// <summary>Tags above this are for assist skills only.</summary>
    private const int LastShownTag = 8999;

    private HashSet<string> _ui = [];
    private HashSet<string> _tasks = [];
    private TableBook _book = null!;

    /// <summary>The keys of all texts that rows need.</summary>
    public HashSet<string> Wanted { get; } = [];

    internal override void Check(TableBook book)
    {
        _book = book;
        _ui = book.Findings.KeysOf("UiString");
        _tasks = book.Findings.KeysOf("TaskString");
        foreach (TableBook.Cell cell in book.Cells.Where(cell => cell.Column.IsDefined(typeof(TaskTextAttribute))))
        {
            // "#NAME", null and what is not a string become an empty key, which Find never
            // reports.
            Find(_tasks, cell.Row, cell.Column.Name, cell.Values[0] is string and not "#NAME" and var key ? key : "");
        }
        CheckSkills();
        CheckItems();
        CheckLevels();
    }

    private void CheckSkills()
    {
        foreach (SkillitemInfo item in _book.Rows<SkillitemInfo>().Where(item => item.itemType != (int)SkillItemType.None))
        {
            bool isAssist = item.itemType == (int)SkillItemType.Assists;
            // An assist item has its name under its own ID, but its description and short text
            // under that of its skill: item A1 with skill S7 needs A1_Name, AItem_S7_Desc and
            // AItem_S7_Abb.
            Find(item, nameof(item.itemID), isAssist ? [$"{item.itemID}_Name", $"AItem_{item.skillID}_Desc", $"AItem_{item.skillID}_Abb"] : [$"{item.itemID}_Name", $"{item.itemID}_Desc"]);
        }
        foreach (SkillInfo skill in _book.Rows<SkillInfo>())
        {
            // Tag 8999 still needs a text and 9000 does not; a tag that is no number is kept and
            // needs one.
            Find(skill, nameof(skill.skillTag), [.. skill.skillTag.Where(tag => !int.TryParse(tag, out int number) || number <= LastShownTag).Select(tag => $"SkillTag{tag}")]);
        }
        foreach (AssistSkillInfo skill in _book.Rows<AssistSkillInfo>())
        {
            // Here no tag is left out for its number, and the tag on which the skill acts needs a
            // text too.
            Find(skill, nameof(skill.skillTag), [.. skill.skillTag.Append(skill.effectTag).Select(tag => $"SkillTag{tag}")]);
        }
        foreach (BuffInfo buff in _book.Rows<BuffInfo>().Where(buff => buff.iconName != ""))
        {
            Find(buff, nameof(buff.iconName), $"EffTips_{buff.iconName}");
        }
    }

    private void CheckItems()
    {
        foreach (EquipmentInfo equip in _book.Rows<EquipmentInfo>())
        {
            Find(equip, nameof(equip.id), $"{equip.id}_Name", $"{equip.id}_Desc");
            // Base attributes need their plain names, while random ones below need affix texts
            // that depend on their range.
            Find(equip, nameof(equip.baseAttr), [.. Attributes(equip.baseAttr).Select(static attribute => attribute.Key + "_Name")]);
            Find(equip, nameof(equip.randAttr), [.. Attributes(equip.randAttr).SelectMany(static attribute => attribute.AffixKeys)]);
            // An empty buff ID would otherwise ask for the key "_Desc".
            Find(equip, nameof(equip.extraBuff), equip.extraBuff == "" ? [] : [$"{equip.extraBuff}_Desc"]);
            Find(equip, nameof(equip.skillBuff), equip.skillBuff == "" ? [] : [$"{equip.skillBuff}_Desc"]);
        }
        foreach (PropsInfo item in _book.Rows<PropsInfo>())
        {
            Find(item, nameof(item.propsID), $"{item.propsID}_Name", $"{item.propsID}_Desc");
        }
        // Offers whose classify is 0 or less belong to no suit that needs a text.
        foreach (EquipStoreInfo suit in _book.Rows<EquipStoreInfo>().Where(offer => offer.classify > 0))
        {
            Find(suit, nameof(suit.classify), $"EquipClassify{suit.classify}", $"EquipClassifyDesc{suit.classify}");
        }
        foreach (SItemStoreInfo offer in _book.Rows<SItemStoreInfo>())
        {
            Find(offer, nameof(offer.classify), $"Shop_SItem_{offer.classify}");
        }
    }

    /// <summary>The attributes of "AtkAdd,8,12;...", and the texts that they need as affixes: one for what gives, one for what takes.</summary>
    private static IEnumerable<(string Key, string[] AffixKeys)> Attributes(string attributes)
    {
        foreach (string entry in attributes.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            // What cannot be read is another rule's business.
            if (entry.Split(',') is [string key, string least, string most] && int.TryParse(least, out int min) && int.TryParse(most, out int max))
            {
                // A range can need both texts: 8 to 12 needs the positive one, -5 to -1 the
                // negative one, -5 to 3 both. Zero counts as negative, so 0 to 4 needs both as
                // well.
                yield return (key, [.. max >= 1 ? [key + "_Pos_Affix"] : (string[])[], .. min < 1 ? [key + "_Neg_Affix"] : (string[])[]]);
            }
        }
    }

    private void CheckLevels()
    {
        // Monsters with enemyType 0 need no name or description here.
        foreach (MonsterInfo boss in _book.Rows<MonsterInfo>().Where(monster => monster.enemyType > 0))
        {
            Find(boss, nameof(boss.enemyID), $"{boss.enemyID}_Name", $"{boss.enemyID}_Desc");
            Find(boss, nameof(boss.normalSkill), [.. boss.normalSkill.SelectMany(skill => (string[])[$"{skill}_Name", $"{skill}_Desc"])]);
        }
        foreach (GameLevelConfigInfo level in _book.Rows<GameLevelConfigInfo>())
        {
            // The key is the bare number of the level, without prefix or ending.
            Find(level, nameof(level.levelID), $"{level.levelID}");
            Find(level, nameof(level.levelID), level.mapType == (int)FightMapType.NormalScene ? [] : [$"UI_MapChoosePanel_{level.levelID}"]);
            Find(level, nameof(level.mapType), $"MapType{level.mapType}_Name");
            Find(level, nameof(level.mapAffix), [.. level.mapAffix.SelectMany(static affix => (string[])[$"{affix.ItemName}_Name", $"{affix.ItemName}_Desc"])]);
            // Both ends are excluded, and the key ends in the name of the enum member, so renaming
            // a member changes the text that is needed.
            if (level.mapType is > (int)FightMapType.NormalScene and < (int)FightMapType.ManualScene)
            {
                Find(level, nameof(level.mapType), $"UI_MapChoosePanel_Title_{(FightMapType)level.mapType}");
            }
        }
    }

    /// <summary>
    /// Looks among the UI texts; task texts go straight to the overload below with their own set.
    /// </summary>
    private void Find(object row, string column, params string[] keys) => Array.ForEach(keys, key => Find(_ui, row, column, key));

    private void Find(HashSet<string> texts, object row, string column, string key)
    {
        // Added before any test, so Wanted also holds keys that have a text, keys asked for while
        // there are no texts, and the empty key.
        Wanted.Add(key);
        if (texts.Count > 0 && key != "" && !texts.Contains(key))
        {
            _book.Report(row, column, $"there is no text '{key}'.");
        }
    }
}
