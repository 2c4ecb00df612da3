/*
 * Holds a main skill together with the effect of up to four assist skills on it. ReadStore
 * rebuilds everything from a store: the assist skills by place and, from them, three lookup tables
 * of corrections, replacements and insertions. GlobalParams and its SkillCorrectParam query those
 * tables when a segment is set up and its parameters are read, whereas GetFinalConsume goes
 * straight to the random buffs of the assist skills. The Add and Remove methods alter the tables
 * alone and leave assistSkillItems as it is, so a caller who changes an assist skill has to keep
 * both in step.
 */
using System.Diagnostics.CodeAnalysis;
using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>A skill that can sit in a slot, and what its assist skills make of it.</summary>
public class MainSkillItem : SkillItemBase
{
    private const int ASSIST_MAX = 4;

    /// <summary>
    /// By parameter key. Each list keeps the order in which AddCorrect got its entries, and that
    /// order affects the corrected value.
    /// </summary>
    private readonly Dictionary<string, List<SkillCorrInfo>> m_correctDic = [];
    /// <summary>
    /// By the fragment type that gives way, so one entry replaces every fragment of that type in a
    /// segment.
    /// </summary>
    private readonly Dictionary<int, IS_KeyValue> m_replaceDic = [];
    /// <summary>
    /// By the index in the table's segment, counted before anything is inserted.
    /// </summary>
    private readonly Dictionary<int, IS_KeyValue> m_insertDic = [];

    /// <summary>By their places; empty places hold nothing.</summary>
    public AssistSkillItem?[] assistSkillItems { get; } = new AssistSkillItem?[ASSIST_MAX];

    /// <summary>The skill's own tags and those that the assist skills give it.</summary>
    public HashSet<string> tagHash { get; } = [];

    public bool hasAssist => Array.Exists(assistSkillItems, static assist => assist is not null);

    public override void ReadStore(VarStore varStore)
    {
        // The base class reads its cells first, because the store's cursor only fits this order.
        // The tables and places are then emptied, so that reading into the same object again does
        // not pile up old corrections.
        base.ReadStore(varStore);
        m_correctDic.Clear();
        m_replaceDic.Clear();
        m_insertDic.Clear();
        Array.Clear(assistSkillItems);
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            // Has to be below ASSIST_MAX, or the array access below throws. Places that the store
            // does not mention stay null.
            int place = varStore.GetByte();
            AssistSkillItem assist = new();
            assist.ReadChildStore(varStore);
            assistSkillItems[place] = assist;
            AddCorrect(assist.skillCorrInfos);
            AddReplace(assist);
            AddInsert(assist);
        }
        tagHash.Clear();
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            tagHash.Add(varStore.GetString());
        }
    }

    /// <summary>What all assist skills change in the parameter, in the order of their places.</summary>
    public bool TryGetCorrInfo(string key, [NotNullWhen(true)] out List<SkillCorrInfo>? corrections) => m_correctDic.TryGetValue(key, out corrections);

    /// <summary>The fragment that comes in the place of those of the kind.</summary>
    public bool TrgGetReplaceValue(int fragmentType, [NotNullWhen(true)] out IS_KeyValue? value) => m_replaceDic.TryGetValue(fragmentType, out value);

    /// <summary>The fragment that comes before the one at the index.</summary>
    public bool TryGetInsertValue(int index, [NotNullWhen(true)] out IS_KeyValue? value) => m_insertDic.TryGetValue(index, out value);

    public void AddCorrect(List<SkillCorrInfo> corrections)
    {
        foreach (SkillCorrInfo correction in corrections)
        {
            // The first correction of a key creates its list. Later ones are appended and not
            // merged, since additions and shares give different results in a different order.
            if (!m_correctDic.TryGetValue(correction.key, out List<SkillCorrInfo>? all))
            {
                m_correctDic.Add(correction.key, all = []);
            }
            all.Add(correction);
        }
    }

    /// <summary>Forgets all corrections of the parameters that these change, those of other assist skills too.</summary>
    public void RemoveCorrect(List<SkillCorrInfo> corrections)
    {
        foreach (SkillCorrInfo correction in corrections)
        {
            m_correctDic.Remove(correction.key);
        }
    }

    public void AddReplace(AssistSkillItem assist)
    {
        foreach (int type in Replaced(assist))
        {
            // The first assist skill to claim a type keeps it; a later one only causes the
            // warning.
            if (!m_replaceDic.TryAdd(type, assist.assistSkillInfo!.replaceValue))
            {
                LogUtils.Warning("MainSkillItem::AddReplace already exist type = ", StringUtils.ToStringNonAlloc(type));
            }
        }
    }

    public void RemoveReplace(AssistSkillItem assist)
    {
        // Undoes AddReplace, so the assist skill must still have the operator and types with which
        // it was added.
        foreach (int type in Replaced(assist))
        {
            if (!m_replaceDic.Remove(type))
            {
                LogUtils.Warning("MainSkillItem::RemoveReplace not found type = ", StringUtils.ToStringNonAlloc(type));
            }
        }
    }

    public void AddInsert(AssistSkillItem assist)
    {
        // An assist skill that inserts nothing stops at the first condition, without a warning. An
        // index that is already taken keeps its earlier fragment.
        if (IsInserting(assist, out int index) && !m_insertDic.TryAdd(index, assist.assistSkillInfo!.replaceValue))
        {
            LogUtils.Warning("MainSkillItem::AddInsert already exist type = ", StringUtils.ToStringNonAlloc(index));
        }
    }

    public void RemoveInsert(AssistSkillItem assist)
    {
        if (IsInserting(assist, out int index) && !m_insertDic.Remove(index))
        {
            LogUtils.Warning("MainSkillItem::RemoveInsert not found type = ", StringUtils.ToStringNonAlloc(index));
        }
    }

    /// <summary>The mana cost, the seconds of the cast and those of the cooldown, with what the assist skills change, as texts.</summary>
    public string[] GetFinalConsume()
    {
        // When the item or its skill row is not found, a blank SkillInfo stands in, and the texts
        // come from its defaults and the modifiers.
        SkillInfo skill = API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(itemId) is { } item
            && API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(item.skillID) is { } row ? row : new SkillInfo();
        // Each value collects a sum of flat amounts and a sum of shares. Shares add up before they
        // are applied: two of -0.1 give a factor of 0.8, not 0.81.
        float mpAdd = 0f, mpMul = 0f, castAdd = 0f, castMul = 0f, coolAdd = 0f, coolMul = 0f;
        foreach (AssistSkillItem? assist in assistSkillItems)
        {
            if (assist?.assistRandomBuff is { } buff)
            {
                Calculation(buff.needMPKey, buff.needMPVaule, ref mpAdd, ref mpMul);
                Calculation(buff.castTimeKey, buff.castTimeVaule, ref castAdd, ref castMul);
                Calculation(buff.coolDownKey, buff.coolDownVaule, ref coolAdd, ref coolMul);
            }
        }
        // Flat amounts count before shares, and no result falls below zero. A mana cost of 25 with
        // +5 and -0.25 is 22.5, shown as 22. The cast time is divided by 100: 150 with a share of
        // -0.2 shows 1.2. For the cooldown, the factor itself also has a lower limit,
        // LOWEST_FACTOR, so shares alone cannot bring it below that part.
        return
        [
            StringUtils.ToStringNonAlloc((int)MathF.Floor(MathF.Max(0f, (skill.needMP + mpAdd) * (1f + mpMul)))),
            StringUtils.ToStringNonAlloc(MathUtils.Round(MathF.Max(0f, (skill.castTime + castAdd) * (1f + castMul) / 100f), 2)),
            StringUtils.ToStringNonAlloc(MathUtils.Round(MathF.Max(0f, (skill.coolDown + coolAdd) * MathF.Max(ServerUpperLimitFloatRule.LOWEST_FACTOR, 1f + coolMul)), 2)),
        ];
    }

    /// <summary>Counts a modifier in, as its key says.</summary>
    public void Calculation(int type, float value, ref float add, ref float mul)
    {
        // Keys other than 1 to 4 leave both sums as they are.
        switch (type)
        {
            case 1 or 2:
                add += value;
                break;
            case 3 or 4:
                mul += value;
                break;
        }
    }

    /// <summary>The cells of all segments, for debugging.</summary>
    public string ToString(SkillInfo? skillInfo) =>
        skillInfo is null ? "" : string.Concat(skillInfo.skillValue.SelectMany(static segment => segment.values).Select(static cell => $"{cell.ItemName}:{cell.ItemVaule} , "));

    /// <summary>
    /// Empty for any other operator, so that the loops of AddReplace and RemoveReplace do nothing.
    /// Only a replacing assist skill needs its assistSkillInfo here.
    /// </summary>
    private static int[] Replaced(AssistSkillItem assist) =>
        assist.opraterType == (int)AssistOpraterType.REPLACE ? assist.assistSkillInfo!.replaceTypes : [];

    /// <summary>
    /// For an inserting assist skill, the first entry of replaceTypes is an index and not a type;
    /// further entries are ignored. With [2, 5] the fragment goes before index 2.
    /// </summary>
    private static bool IsInserting(AssistSkillItem assist, out int index)
    {
        bool isInserting = assist.opraterType == (int)AssistOpraterType.INSERT && assist.assistSkillInfo!.replaceTypes.Length > 0;
        index = isInserting ? assist.assistSkillInfo!.replaceTypes[0] : 0;
        return isInserting;
    }
}
