namespace GameLogic.Combat;

public static partial class ItemUtils
{
    /// <summary>What stands in the place of the values of an item that is not known yet.</summary>
    public static readonly string[] RandomString = [.. Enumerable.Repeat("??", 10)];

    /// <summary>The short name of the item's icon; empty after a warning.</summary>
    public static string GetIconName(int type, string itemId) => throw new NotImplementedException();

    /// <summary>The numbers in a main skill's description.</summary>
    public static string[] GetSkillIntensity(SkillInfo skillInfo) => throw new NotImplementedException();

    /// <summary>The numbers in an assist skill's description.</summary>
    public static string[] GetAssistSkillParms(AssistSkillItem assist) => throw new NotImplementedException();

    /// <summary>The store of a new item to look at; an empty one when there is no such item.</summary>
    public static VarStore GetItemInfo(string itemId) => throw new NotImplementedException();
}
