using System.Text;

namespace GameLogic.Screens;

/// <summary>What all screens say about skills in the same way.</summary>
internal static class SkillTexts
{
    /// <summary>Tags above it are for the game only.</summary>
    private const int LAST_SHOWN_TAG = 8999;

    /// <summary>The item's name, or its id when the table has it no more.</summary>
    public static string GetName(string itemId) => FindItem(itemId) is null ? itemId : API.Text.GetUIString(itemId + "_Name");

    public static SkillitemInfo? FindItem(string itemId) => API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(itemId);

    /// <summary>The skill behind a main skill's item.</summary>
    public static SkillInfo? FindSkill(string itemId) =>
        FindItem(itemId) is { itemType: (int)SkillItemType.Main } item ? API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(item.skillID) : null;

    public static string GetDescription(string itemId, SkillInfo skill) => API.Text.GetUIString(itemId + "_Desc", ItemUtils.GetSkillIntensity(skill));

    public static string GetDescription(AssistSkillItem assist, string[]? values = null) =>
        API.Text.GetUIString($"AItem_{assist.assistSkillInfo?.skillID}_Desc", values ?? ItemUtils.GetAssistSkillParms(assist));

    /// <summary>What an assist skill does, in a few words.</summary>
    public static string GetShort(AssistSkillItem assist) =>
        API.Text.GetUIString($"AItem_{assist.assistSkillInfo?.skillID}_Abb", ItemUtils.GetAssistSkillParms(assist));

    public static string GetTags(IEnumerable<string> tags)
    {
        StringBuilder texts = new();
        foreach (string tag in tags)
        {
            texts.Append(API.Text.GetUIString("SkillTag" + tag)).Append(' ');
        }
        return texts.ToString();
    }

    public static string GetShownTags(IEnumerable<string> tags) =>
        GetTags(tags.Where(static tag => StringUtils.IntParse(tag, int.MaxValue) <= LAST_SHOWN_TAG));

    /// <summary>The tags that its assist skills give a main skill.</summary>
    public static string GetAssistTags(MainSkillItem item) =>
        GetTags(item.assistSkillItems.SelectMany(static assist => assist?.assistSkillInfo?.skillTag ?? []));

    /// <summary>Mana, cast time and cooldown, each in its line.</summary>
    public static void ShowCosts(MainSkillItem item, CText? mana, CText? cast, CText? coolDown)
    {
        string[] costs = item.GetFinalConsume();
        Write(mana, API.Text.GetUIString("SkillSelectCell_Consume", [costs[0]]));
        Write(cast, API.Text.GetUIString("SkillSelectCell_CastTime", [costs[1]]));
        Write(coolDown, API.Text.GetUIString("SkillSelectCell_CoolDown", [costs[2]]));
    }

    /// <summary>One line for each assist skill, without gaps; the other lines are hidden.</summary>
    public static void ShowAssists(MainSkillItem item, CText?[] lines)
    {
        int count = 0;
        foreach (AssistSkillItem? assist in item.assistSkillItems)
        {
            if (assist is not null)
            {
                Write(lines[count], GetShort(assist));
                UGUIUtility.SetActive(lines[count++], true);
            }
        }
        for (; count < lines.Length; count++)
        {
            UGUIUtility.SetActive(lines[count], false);
        }
    }

    /// <summary>The icon of a skill's item; none when the table has it no more.</summary>
    public static void ShowIcon(CRawImage? image, string itemId)
    {
        if (FindItem(itemId) is { } item)
        {
            UGUIUtility.SetRawImage(image, API.Asset.GetPath(item.icon));
        }
        else if (image != null)
        {
            image.Clear();
        }
    }

    /// <summary>By how many percent something changes, with its sign.</summary>
    public static string GetChange(float share) => (share > 0f ? "+" : "") + StringUtils.ToStringNonAlloc(share * 100f);

    public static void Write(CText? text, string content)
    {
        if (text != null)
        {
            text.text = content;
        }
    }
}
