using System.ComponentModel.DataAnnotations;
using System.Reflection;
using System.Text.Json;

namespace GameLogic.Data;

/// <summary>A column of a table, named after the property or field of the records that it fills.</summary>
internal abstract class TableColumn<TInfo>(MemberInfo member, string name)
{
    /// <summary>Several columns may fill one member, see <see cref="Numbers{T}"/>.</summary>
    public MemberInfo Member { get; } = member;

    public string Name { get; } = name;

    /// <summary>Whether rows are known by what stands here.</summary>
    public bool IsKey { get; } = member.IsDefined(typeof(KeyAttribute));

    /// <summary>What should stand here, in words.</summary>
    public abstract string Form { get; }

    /// <summary>Takes over a cell; false when something in it could not be read.</summary>
    public abstract bool Fill(TInfo info, ReadOnlySpan<char> cell);

    /// <summary>The columns that fill the class: one for each property or field, except those that every table inherits.</summary>
    public static TableColumn<TInfo>[] All()
    {
        const BindingFlags Filled = BindingFlags.Instance | BindingFlags.Public;
        return
        [
            .. typeof(TInfo).GetProperties(Filled).Where(static property => property.CanWrite).Select(static property => (Member: (MemberInfo)property, Type: property.PropertyType))
                .Concat(typeof(TInfo).GetFields(Filled).Select(static field => (Member: (MemberInfo)field, Type: field.FieldType)))
                .Where(static own => CellParsers.Has(own.Type) && !own.Member.DeclaringType!.IsAssignableFrom(typeof(Serializer)))
                .Select(static own => (TableColumn<TInfo>)Activator.CreateInstance(typeof(Typed<>).MakeGenericType(typeof(TInfo), own.Type), own.Member)!),
            .. typeof(TInfo).GetProperties(Filled).Where(static property => property.PropertyType.IsGenericType && property.PropertyType.GetGenericTypeDefinition() == typeof(Numbers<>)).SelectMany(Counted),
        ];
    }

    /// <summary>A column for each member of the enumeration: "hpAdd" for HPAdd.</summary>
    private static IEnumerable<TableColumn<TInfo>> Counted(PropertyInfo property)
    {
        Type[] keys = property.PropertyType.GetGenericArguments();
        return Enum.GetValues(keys[0]).Cast<object>().Select(key => (TableColumn<TInfo>)Activator.CreateInstance(typeof(Number<>).MakeGenericType(typeof(TInfo), keys[0]), property, key)!);
    }

    private sealed class Typed<TValue>(MemberInfo member) : TableColumn<TInfo>(member, member.Name)
    {
        private readonly CellParser<TValue> m_parse = CellParsers.Of<TValue>();
        private readonly Action<TInfo, TValue> m_set = member is PropertyInfo property
            ? property.SetMethod!.CreateDelegate<Action<TInfo, TValue>>()
            : (info, value) => ((FieldInfo)member).SetValue(info, value);

        public override string Form => CellParsers.FormOf(typeof(TValue));

        public override bool Fill(TInfo info, ReadOnlySpan<char> cell)
        {
            bool isRead = m_parse(cell, out TValue value);
            // The readable part of a list counts; a plain value keeps its default.
            if (isRead || value is Array or CustomKeyValue)
            {
                m_set(info, value);
            }
            return isRead;
        }
    }

    private sealed class Number<TKey>(PropertyInfo property, TKey key) : TableColumn<TInfo>(property, JsonNamingPolicy.CamelCase.ConvertName(key.ToString())) where TKey : struct, Enum
    {
        private readonly CellParser<int> m_parse = CellParsers.Of<int>();
        private readonly Func<TInfo, Numbers<TKey>> m_get = property.GetMethod!.CreateDelegate<Func<TInfo, Numbers<TKey>>>();

        public override string Form => CellParsers.FormOf(typeof(int));

        public override bool Fill(TInfo info, ReadOnlySpan<char> cell)
        {
            bool isRead = m_parse(cell, out int value);
            m_get(info)[key] = value;
            return isRead;
        }
    }
}
