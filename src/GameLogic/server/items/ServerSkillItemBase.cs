namespace GameLogic.Server;

/// <summary>An item through which a skill is owned.</summary>
public abstract class ServerSkillItemBase : ServerItemInfo
{
    protected ServerSkillItemBase()
    {
    }

    protected ServerSkillItemBase(long uniqueId, string itemId, int locatType) : base(uniqueId, itemId, locatType)
    {
    }

    /// <summary>Its row; an empty one when the table has none.</summary>
    public SkillitemInfo skillitemInfo { get; private set; } = new();

    /// <summary>What the table says, or else what the class is for.</summary>
    public abstract SkillItemType skillType { get; }

    /// <summary>Makes the item from its row; false when one is missing.</summary>
    public abstract bool Create(string skillItemId);

    protected sealed override bool FindRows()
    {
        if (API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(itemId) is not { } info)
        {
            LogUtils.Warning(GetType().Name, "::Load failed , itemId = ", itemId);
            return false;
        }
        skillitemInfo = info;
        return FindSkill(info);
    }

    protected abstract bool FindSkill(SkillitemInfo info);
}
