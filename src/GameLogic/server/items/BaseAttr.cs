namespace GameLogic.Server;

/// <summary>An attribute of the equipment table with the range of its values, written "AtkAdd,8,12".</summary>
internal readonly record struct BaseAttr(string key, int min, int max)
{
    /// <summary>The attribute of one entry. A number that cannot be read counts as 0; an entry with too few parts names no attribute.</summary>
    public static BaseAttr Read(string entry) => StringUtils.Split(entry, ',', StringSplitOptions.RemoveEmptyEntries) is [string key, string min, string max, ..]
        ? new BaseAttr(key, StringUtils.ShortParse(min, 0), StringUtils.ShortParse(max, 0))
        : new BaseAttr("", 0, 0);
}
