namespace Velmora.BasicLib.Store;

/// <summary>A cell for a text; null stays null.</summary>
public abstract class TextVar<TSelf> : VarCell<TSelf, string?> where TSelf : TextVar<TSelf>, new()
{
    protected TextVar() => m_value = "";

    public override void Clear() => m_value = "";

    public override void SetBool(bool bValue) => m_value = Text(bValue);
    public override void SetByte(byte bValue) => m_value = Text(bValue);
    public override void SetShort(short sValue) => m_value = Text(sValue);
    public override void SetInt(int iValue) => m_value = Text(iValue);
    public override void SetInt64(long lValue) => m_value = Text(lValue);
    public override void SetFloat(float fValue) => m_value = Text(fValue);
    public override void SetDouble(double dValue) => m_value = Text(dValue);
    public override void SetString(string? strValue) => m_value = strValue;
    public override void SetWideStr(string? wstrValue) => m_value = wstrValue;
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => m_value = Decode(bsValue);
    public override void SetObject(object? oValue) => m_value = oValue?.ToString() ?? "";
    public override void SetUObject(EngineObject? oValue) => m_value = oValue == null ? "" : oValue.ToString();

    public override bool GetBool() => !string.IsNullOrEmpty(m_value);
    public override byte GetByte() => Parse<byte>(m_value);
    public override short GetShort() => Parse<short>(m_value);
    public override int GetInt() => Parse<int>(m_value);
    public override long GetInt64() => Parse<long>(m_value);
    public override float GetFloat() => Parse<float>(m_value);
    public override double GetDouble() => Parse<double>(m_value);
    public override string? GetString() => m_value;
    public override string? GetWideStr() => m_value;
    public override byte[]? GetBytes() => Encode(m_value);
}

public class StringVar : TextVar<StringVar>
{
    public override byte GetVarType() => VarType.VT_STRING;
}

public class WideStrVar : TextVar<WideStrVar>
{
    public override byte GetVarType() => VarType.VT_WIDESTR;
}

public class Utf8StringVar : TextVar<Utf8StringVar>
{
    public override byte GetVarType() => VarType.VT_UTF8STRING;
    public override void SetUtf8String(string? utf8strValue) => m_value = utf8strValue;
    public override string? GetUtf8String() => m_value;
}
