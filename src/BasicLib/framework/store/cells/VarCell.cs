using System.Globalization;
using System.Numerics;
using System.Text;

namespace Velmora.BasicLib.Store;

/// <summary>A cell that holds a TValue and lives in its own class's pool.</summary>
public abstract class VarCell<TSelf, TValue> : IVar where TSelf : VarCell<TSelf, TValue>, new()
{
    private static readonly VarStorePool<TSelf> s_varStores = new(null, static cell => cell.Clear());

    protected TValue m_value = default!;

    public static TSelf CreateVar() => s_varStores.Get();

    public static TSelf CreateVar(TValue value)
    {
        TSelf cell = CreateVar();
        cell.m_value = value;
        return cell;
    }

    public static void CollectVar(TSelf cell) => s_varStores.Release(cell);

    public override void Clear() => m_value = default!;

    public override void Destroy() => CollectVar((TSelf)this);

    /// <summary>The number that the text spells, or 0.</summary>
    protected static T Parse<T>(string? text) where T : struct, INumber<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out T number) ? number : T.Zero;

    protected static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    protected static string Text(bool value) => value ? "true" : "false";

    /// <summary>The bytes of a text; null for an empty one.</summary>
    protected static byte[]? Encode(string? text) => string.IsNullOrEmpty(text) ? null : Encoding.UTF8.GetBytes(text);

    protected static string Decode(byte[]? bytes) => bytes is null ? "" : Encoding.UTF8.GetString(bytes);
}
