namespace GameLogic.Data;

/// <summary>
/// What names rows of a table: a column, a constant, or what a template or tree sets. The content check looks for them there;
/// nothing, 0 and "null" name none.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RowOfAttribute(Type info) : System.Attribute
{
    /// <summary>The class of the records that are named.</summary>
    public Type Info { get; } = info;
}

/// <summary>The column holds the path of an asset.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AssetPathAttribute : System.Attribute;

/// <summary>The column holds the key of a text in the task table.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TaskTextAttribute : System.Attribute;
