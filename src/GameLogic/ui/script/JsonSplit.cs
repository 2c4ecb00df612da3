namespace GameLogic.Client;

/// <summary>
/// Tells scripts whether a text is a JSON object or array, and where it goes wrong. It is more lenient than JSON with
/// quotes and stricter with arrays, whose bare values must be digits.
/// </summary>
public static partial class JsonSplit
{
    /// <summary>Deeper texts are refused, because each object inside another takes a part of the stack.</summary>
    private const int DEEPEST = 256;

    public static bool IsJson(string? json) => IsJson(json, out _);

    /// <param name="errIndex">The first character that is wrong; 0 also when none is, or something is missing at the end.</param>
    public static bool IsJson(string? json, out int errIndex)
    {
        errIndex = 0;
        if (json is not { Length: > 1 } || !(json[0] is '{' or '[' || json[^1] is '}' or ']'))
        {
            return false;
        }
        CharState cs = new();
        for (int i = 0; i < json.Length; i++)
        {
            if (SetCharState(json[i], ref cs) && cs.childrenStart)
            {
                int length = Measure(json.AsSpan(i), breakOnErr: true, depth: 1, out int fault);
                cs.childrenStart = false;
                if (fault > 0)
                {
                    errIndex = i + fault;
                    return false;
                }
                i += Math.Max(length, 1) - 1;
            }
            if (cs.isError)
            {
                errIndex = i;
                return false;
            }
        }
        return !cs.arrayStart && !cs.jsonStart;
    }

    /// <summary>The length of the object or array that the text begins with. With breakOnErr it ends at the first wrong character.</summary>
    public static int GetValueLength(string? json, bool breakOnErr, out int errIndex) => Measure(json, breakOnErr, depth: 0, out errIndex);

    private static int Measure(ReadOnlySpan<char> json, bool breakOnErr, int depth, out int errIndex)
    {
        errIndex = 0;
        if (json.IsEmpty)
        {
            return -1;
        }
        CharState cs = new();
        for (int i = 0; i < json.Length; i++)
        {
            bool isStructure = SetCharState(json[i], ref cs);
            if (isStructure && cs.childrenStart)
            {
                if (depth == DEEPEST)
                {
                    errIndex = i;
                    return i;
                }
                int length = Measure(json[i..], breakOnErr, depth + 1, out int fault);
                cs.childrenStart = false;
                cs.valueStart = 0;
                if (fault > 0)
                {
                    errIndex = i + fault;
                    return errIndex;
                }
                i += Math.Max(length, 1) - 1;
            }
            if (!isStructure && !cs.jsonStart && !cs.arrayStart)
            {
                return json.Length - 1;
            }
            if (breakOnErr && cs.isError)
            {
                errIndex = i;
                return i;
            }
            if (!cs.jsonStart && !cs.arrayStart)
            {
                return i + 1;
            }
        }
        return json.Length - 1;
    }
}
