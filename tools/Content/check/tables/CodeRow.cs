using System.Reflection;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>A row that the game's code names by a constant, or in a list.</summary>
internal sealed record CodeRow(FieldInfo Field, Type Table, string Key)
{
    public static IEnumerable<CodeRow> All() =>
        from type in typeof(RowOfAttribute).Assembly.GetTypes()
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let table = field.GetCustomAttribute<RowOfAttribute>()
        where table is not null
        let value = field.GetValue(null)
        from object key in value is Array keys ? keys : new[] { value }
        select new CodeRow(field, table.Info, $"{key}");
}
