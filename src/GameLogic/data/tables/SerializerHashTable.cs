using System.Globalization;
using System.Numerics;

namespace GameLogic.Data;

/// <summary>
/// A row as texts by the names of their columns, for scripts that bring tables of their own.
/// What is missing or cannot be read gives the default.
/// </summary>
public class SerializerHashTable : Dictionary<string, string>
{
    public bool GetBool(string name, bool dValue) => StringUtils.BoolParse(Cell(name), dValue);

    public byte GetByte(string name, byte dValue) => Get(name, dValue);

    public short GetShort(string name, short dValue) => Get(name, dValue);

    public int GetInt(string name, int dValue) => Get(name, dValue);

    public long GetInt64(string name, long dValue) => Get(name, dValue);

    public float GetFloat(string name, float dValue) => Get(name, dValue);

    public double GetDouble(string name, double dValue) => Get(name, dValue);

    public string GetString(string name, string dValue) => Cell(name) ?? dValue;

    /// <summary>Reads "RRGGBB"; anything else gives a transparent colour.</summary>
    public Color GetColor(string name) => Cell(name) is { Length: >= 6 } text && Color.TryParse(text.AsSpan(0, 6), out Color color) ? color : Color.Clear;

    public Vector2 GetVector2(string name) => TryGetVector2(Cell(name));

    public Vector3 GetVector3(string name) => TryGetVector3(Cell(name));

    /// <summary>Reads "x,y,z:x,y,z"; null when there is none.</summary>
    public List<Vector3>? GetVector3List(string name) => Parts(name, ':') is { } parts ? [.. parts.Select(TryGetVector3)] : null;

    /// <summary>Reads "a;b;c"; null when there is none.</summary>
    public string[]? GetStringList(string name) => Parts(name, ';');

    /// <inheritdoc cref="GetStringList"/>
    public int[]? GetIntList(string name) => Parts(name, ';') is { } parts ? [.. parts.Select(static part => StringUtils.IntParse(part, 0))] : null;

    /// <inheritdoc cref="GetStringList"/>
    public float[]? GetFloatList(string name) => Parts(name, ';') is { } parts ? [.. parts.Select(static part => StringUtils.FloatParse(part, 0f))] : null;

    /// <summary>Reads "1,2,3", where an empty part is 0. Null for an empty cell, an empty list without one.</summary>
    public List<int>? SplitInt(string name) =>
        Cell(name) switch
        {
            null => [],
            "" => null,
            var text => [.. text.Split(',').Select(static part => StringUtils.IntParse(part, 0))],
        };

    /// <summary>Reads "key:value"; a cell that is none gives an empty key and 0.</summary>
    public void GetPair(string name, out string key, out int value) =>
        (key, value) = Cell(name)?.Split(':') is [string first, string second, ..] ? (first, StringUtils.IntParse(second, 0)) : ("", 0);

    public T? GetKeyValue<T>(string name) where T : CustomKeyValue, new() => Cell(name) is { } text ? Make<T>(text) : null;

    /// <summary>Reads several cells of this kind with ";" between them; null when there is none.</summary>
    public T[]? GetKeyValueList<T>(string name) where T : CustomKeyValue, new() => GetKeyValueList<T>(name, ';')?.ToArray();

    public List<T>? GetKeyValueList<T>(string name, char split) where T : CustomKeyValue, new() => Parts(name, split) is { } parts ? [.. parts.Select(Make<T>)] : null;

    public static Vector2 TryGetVector2(string? text) => StringUtils.Vector2Parse(text);

    public static Vector3 TryGetVector3(string? text) => StringUtils.Vector3Parse(text);

    private string? Cell(string name) => this.GetValueOrDefault(name);

    /// <summary>The parts that are not empty; null when there is none.</summary>
    private string[]? Parts(string name, char separator) => Cell(name)?.Split(separator, StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } parts ? parts : null;

    private T Get<T>(string name, T dValue) where T : IParsable<T> => T.TryParse(Cell(name), CultureInfo.InvariantCulture, out T? value) ? value : dValue;

    private static T Make<T>(string text) where T : CustomKeyValue, new()
    {
        T cell = new();
        cell.SetValue(text);
        return cell;
    }
}
