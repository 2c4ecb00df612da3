using GameLogic.Server;

namespace GameLogic.Combat;

public static partial class ItemUtils
{
    /// <summary>Placeholders for the values of an item that are not drawn yet.</summary>
    public static readonly string[] RandomString = [.. Enumerable.Repeat("??", 10)];

    /// <summary>The key of a modifier that makes all elements stronger or weaker. Descriptions say that in words, without a number.</summary>
    private const int MULTIPLY = 3;

    /// <summary>The short name of the item's icon; empty after a warning.</summary>
    public static string GetIconName(int type, string itemId)
    {
        string? icon = string.IsNullOrEmpty(itemId) ? null : (ItemType)type switch
        {
            ItemType.MainSkill or ItemType.AssistSkill => API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(itemId)?.icon,
            ItemType.Props => API.Serializer.GetSerializer<PropsSerializer>()!.GetPropsInfo(itemId)?.icon,
            ItemType.Equip => API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId)?.icon,
            _ => null,
        };
        if (icon is null)
        {
            LogUtils.Warning("ItemUtils::GetIconName not found type = ", ((ItemType)type).ToString(), " itemId = ", itemId);
        }
        return icon ?? "";
    }

    /// <summary>The numbers in a main skill's description, those of its effects behind those of the skill. The last ones may be empty.</summary>
    public static string[] GetSkillIntensity(SkillInfo skillInfo)
    {
        string[] texts = new string[skillInfo.skillIntensity.Length + skillInfo.addEffect.Length * (3 - (int)skillInfo.effAddRatio)];
        Array.Fill(texts, "");
        int count = 0;
        foreach (float intensity in skillInfo.skillIntensity)
        {
            if (intensity != 0f)
            {
                texts[count++] = Percent(intensity);
            }
        }
        foreach (string effect in skillInfo.addEffect)
        {
            if (skillInfo.effAddRatio < 1f)
            {
                texts[count++] = Percent(skillInfo.effAddRatio);
            }
            if (FindEffect(effect, out _) is { } buff)
            {
                texts[count++] = StringUtils.ToStringNonAlloc(buff.buffIntensity);
                texts[count++] = StringUtils.ToStringNonAlloc(buff.lifeTime);
            }
        }
        return texts;
    }

    /// <summary>The numbers in an assist skill's description.</summary>
    public static string[] GetAssistSkillParms(AssistSkillItem assist)
    {
        List<string> texts = ListPool<string>.Get();
        assist.GetSkillValue(ref texts);
        texts.RemoveAll(string.IsNullOrEmpty);
        if (assist.assistRandomBuff is { } buff)
        {
            if (buff.castTimeVaule != 0)
            {
                texts.Add(StringUtils.ToStringNonAlloc(Math.Abs(buff.castTimeVaule) * 100));
            }
            if (buff.elementTypeKey != MULTIPLY)
            {
                AddPercent(texts, buff.elementTypeRatio);
            }
            AddPercent(texts, buff.extraEffectRatio);
            AddEffect(texts, assist.itemId, buff.extraEffect);
            AddPercent(texts, buff.coolDownVaule);
            AddPercent(texts, buff.needMPVaule);
        }
        string[] all = [.. texts];
        ListPool<string>.Release(texts);
        return all;
    }

    /// <summary>The store of a new item to look at; an empty one when there is no such item.</summary>
    public static VarStore GetItemInfo(string itemId) =>
        ServerItemManager.Ins.CreateClientItem(itemId, out ServerItemInfo? item) ? item.ToStore() : VarStore.CreateVarStore();

    private static void AddEffect(List<string> texts, string itemId, string effect)
    {
        if (effect.Length == 0)
        {
            return;
        }
        BuffInfo? shown = FindEffect(effect, out BuffInfo? row);
        if (row is null)
        {
            LogUtils.Log("ItemUtils::GetAssistSkillParms assistSkillId = ", itemId, " extraEffect = ", effect);
            return;
        }
        if (shown is null)
        {
            LogUtils.Log("ItemUtils::GetAssistSkillParms assistSkillId = ", itemId, " triggerEffectPkg = ", TriggeredId(row));
        }
        else
        {
            texts.Add(StringUtils.ToStringNonAlloc(shown.buffIntensity));
        }
        texts.Add(StringUtils.ToStringNonAlloc((shown ?? row).lifeTime));
    }

    /// <summary>The buff whose numbers count: the row's own, or that of the buff which it brings about.</summary>
    private static BuffInfo? FindEffect(string buffId, out BuffInfo? row)
    {
        BuffSerializer buffs = API.Serializer.GetSerializer<BuffSerializer>()!;
        row = buffs.GetBuffInfo(buffId);
        return row is { buffIntensity: 0 } ? buffs.GetBuffInfo(TriggeredId(row)) : row;
    }

    private static string TriggeredId(BuffInfo row) => "Tri_Eff_" + row.triggerEffectPkg;

    private static void AddPercent(List<string> texts, float share)
    {
        if (share != 0f)
        {
            texts.Add(Percent(MathF.Abs(share)));
        }
    }

    private static string Percent(float share) => StringUtils.ToStringNonAlloc(share * 100f);
}
