using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>A skill that changes the main skill into which it is inlaid.</summary>
public class AssistSkillItem : SkillItemBase
{
    /// <summary>What it changes in the main skill's parameters.</summary>
    public List<SkillCorrInfo> skillCorrInfos { get; private set; } = [];

    /// <summary>Its row; none when the table has it no more.</summary>
    public AssistSkillInfo? assistSkillInfo { get; private set; }

    /// <summary>What it changes in the main skill's numbers; none until it is read.</summary>
    public SkillAssistRandomBuff? assistRandomBuff { get; private set; }

    /// <summary>One of <see cref="AssistOpraterType"/>.</summary>
    public int opraterType => assistSkillInfo?.updateType ?? 0;

    public override void ReadStore(VarStore varStore)
    {
        base.ReadStore(varStore);
        ReadChildStore(varStore);
    }

    /// <summary>Takes over what a main skill's store has of it.</summary>
    public void ReadChildStore(VarStore varStore)
    {
        // The location stands before the table id here.
        itemType = (ItemType)varStore.GetEnum();
        uniqueId = varStore.GetInt64();
        locatType = (LocatType)varStore.GetEnum();
        itemId = varStore.GetString();
        skillCorrInfos = [];
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            skillCorrInfos.Add(new SkillCorrInfo(varStore));
        }
        if (API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(itemId) is { } item)
        {
            assistSkillInfo = API.Serializer.GetSerializer<AssistSkillSerializer>()!.GetAssistSkill(item.skillID);
        }
        else
        {
            LogUtils.Warning("AssistSkillItem::ReadChildStore not found , itemId = ", itemId);
        }
        assistRandomBuff = new SkillAssistRandomBuff();
        assistRandomBuff.ReadStore(varStore);
    }

    /// <summary>Appends the values of the corrections as texts, shares as percents.</summary>
    public void GetSkillValue(ref List<string> values)
    {
        foreach (SkillCorrInfo correction in skillCorrInfos)
        {
            values.Add(StringUtils.ToStringNonAlloc(correction.valueType == ValueTypes.FLOAT ? MathF.Abs(correction.floatValue * 100f) : correction.floatValue));
        }
    }

    public string ToDesc() => string.Concat(skillCorrInfos.Select(static correction => correction.ToDesc() + " "));
}
