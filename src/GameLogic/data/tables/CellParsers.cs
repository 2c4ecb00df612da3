using System.Globalization;
using System.Numerics;

namespace GameLogic.Data;

/// <summary>Reads a cell that is not empty. What cannot be read counts as nothing, and the answer is false.</summary>
internal delegate bool CellParser<T>(ReadOnlySpan<char> cell, out T value);

/// <summary>How each kind of value is written in a cell. Of every kind there are lists, with ";" between the values.</summary>
internal static class CellParsers
{
    private static readonly Dictionary<Type, (Delegate Parser, string Form)> s_parsers = [];

    static CellParsers()
    {
        Add<string>(Text, "a text");
        Add<bool>(Flag, "true or false");
        Add<int>(Integer, "a whole number");
        Add<short>(Integer, "a whole number up to 32767");
        Add<byte>(Integer, "a whole number from 0 to 255");
        Add<float>(Number, "a number like 0.5");
        Add<Vector2>(Plain, "two numbers like 0.5,2");
        Add<Vector3>(Plain, "three numbers like 0.5,2,0");
        Add<Curve>(Plain, "a curve like 0:0 0.3:1.1 1:1");
        Add<SI_KeyValue>(Structured, "a name and a whole number like Beetle:10");
        Add<II_KeyValue>(Structured, "two whole numbers like 2:50");
        Add<IS_KeyValue>(Structured, "a number and a text like 2:12-10009");
        Add<IIL_KeyValue>(Structured, "whole numbers like 1:-20,-10");
        Add<IFL_KeyValue>(Structured, "numbers like 3:-0.2,-0.1");
        Add<SkillSegment>(Structured, "fragments like 0:Attack,9:0.3,1:2-1");
        Add<SkillCorrList>(Structured, "corrections like 0,MECHANISM_SPEED:3,0.1?0.3");
    }

    /// <summary>Whether values of this type can stand in a cell.</summary>
    public static bool Has(Type type) => s_parsers.ContainsKey(type);

    public static CellParser<T> Of<T>() => (CellParser<T>)s_parsers[typeof(T)].Parser;

    /// <summary>What a cell with such a value should be, in words.</summary>
    public static string FormOf(Type type) => s_parsers[type].Form;

    private static void Add<T>(CellParser<T> parser, string form)
    {
        s_parsers[typeof(T)] = (parser, form);
        s_parsers[typeof(T[])] = ((CellParser<T[]>)ReadList, form + ", or several with ; between them");

        bool ReadList(ReadOnlySpan<char> cell, out T[] values)
        {
            bool isRead = true;
            List<T> read = [];
            foreach (System.Range part in cell.Split(';'))
            {
                if (!cell[part].IsEmpty)
                {
                    isRead &= parser(cell[part], out T value);
                    read.Add(value);
                }
            }
            values = [.. read];
            return isRead;
        }
    }

    private static bool Text(ReadOnlySpan<char> cell, out string text)
    {
        text = cell.ToString();
        return true;
    }

    // Spreadsheets write TRUE and FALSE.
    private static bool Flag(ReadOnlySpan<char> cell, out bool flag)
    {
        flag = cell is "1";
        return flag || cell is "0" || bool.TryParse(cell, out flag);
    }

    private static bool Integer<T>(ReadOnlySpan<char> cell, out T number) where T : IBinaryInteger<T> =>
        T.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out number!);

    private static bool Number(ReadOnlySpan<char> cell, out float number) =>
        // No thousands separators: the runtime would read "0,5" as 5.
        float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>Tables write these values as templates do.</summary>
    private static bool Plain<T>(ReadOnlySpan<char> cell, out T value)
    {
        try
        {
            value = (T)ValueText.Parse(cell.ToString(), typeof(T));
            return true;
        }
        catch (FormatException)
        {
            value = default!;
            return false;
        }
    }

    private static bool Structured<T>(ReadOnlySpan<char> cell, out T value) where T : CustomKeyValue, new()
    {
        value = new T();
        return value.SetValue(cell.ToString());
    }
}
