using System.Collections;
using System.Globalization;

namespace Velmora.Engine;

/// <summary>Reads what a script hands over as what C# wants: numbers of any kind, enumerations, functions as delegates, tables as interfaces, arrays or lists.</summary>
internal static class ScriptValue
{
    /// <summary>The value as this type.</summary>
    /// <exception cref="InvalidCastException">It cannot be read so.</exception>
    public static object? To(object? value, Type type) =>
        TryRead(value, type, out object? read, out _) ? read : throw new InvalidCastException($"{Describe(value)} cannot be used as {type.Name}");

    /// <param name="distance">How far the value is from the type; of several methods, scripts mean the nearest.</param>
    public static bool TryRead(object? value, Type type, out object? read, out int distance)
    {
        (read, distance) = (value, 0);
        type = Nullable.GetUnderlyingType(type) is { } inner && value is not null ? inner : type;
        switch (value)
        {
            case null when type == typeof(bool):
                read = false;
                return true;
            case null:
                distance = 1;
                return !type.IsValueType || Nullable.GetUnderlyingType(type) is not null;
            case var _ when type.IsInstanceOfType(value):
                distance = type == value.GetType() ? 0 : type == typeof(object) ? 9 : 2;
                return true;
            case int or long or double when type.IsEnum:
                distance = 5;
                return TryNumber(value, Enum.GetUnderlyingType(type), ref read) && (read = Enum.ToObject(type, read!)) is not null;
            case int or long or double when type.IsPrimitive || type == typeof(decimal):
                bool isWhole = type != typeof(float) && type != typeof(double) && type != typeof(decimal);
                distance = value is double == isWhole ? 4 : 1;
                return type != typeof(bool) && type != typeof(char) && TryNumber(value, type, ref read);
            case Enum when type.IsPrimitive:
                distance = 5;
                return TryNumber(Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType()), CultureInfo.InvariantCulture), type, ref read);
            case string { Length: 1 } text when type == typeof(char):
                (read, distance) = (text[0], 1);
                return true;
            case LuaFunction function when typeof(Delegate).IsAssignableFrom(type) && !type.IsAbstract:
                (read, distance) = (function.As(type), 1);
                return true;
            case LuaTable table when type.IsInterface:
                (read, distance) = (table.As(type), 3);
                return true;
            case LuaTable table when typeof(IList).IsAssignableFrom(type):
                (read, distance) = (table.ToList(type), 2);
                return true;
            default:
                return false;
        }
    }

    /// <summary>The kind of value, as scripts know it.</summary>
    public static string Describe(object? value) => value switch
    {
        null => "nil",
        string => "a string",
        bool => "a boolean",
        int or long or double => "a number",
        LuaTable => "a table",
        LuaFunction => "a function",
        Type type => type.Name,
        _ => $"an object of {value.GetType().Name}",
    };

    // A number that does not fit is no number of that kind, rather than another number.
    private static bool TryNumber(object value, Type type, ref object? read)
    {
        try
        {
            read = Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
            return value is not double number || type == typeof(float) || type == typeof(double) || type == typeof(decimal) || number == Math.Truncate(number);
        }
        catch (OverflowException)
        {
            return false;
        }
    }
}
