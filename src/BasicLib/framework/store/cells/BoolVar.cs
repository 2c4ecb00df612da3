namespace Velmora.BasicLib.Store;

public class BoolVar : VarCell<BoolVar, bool>
{
    public override byte GetVarType() => VarType.VT_BOOL;

    public override void SetBool(bool bValue) => m_value = bValue;
    public override void SetByte(byte bValue) => m_value = bValue == 1;
    public override void SetShort(short sValue) => m_value = sValue == 1;
    public override void SetInt(int iValue) => m_value = iValue == 1;
    public override void SetInt64(long lValue) => m_value = lValue == 1;
    public override void SetFloat(float fValue) => m_value = fValue > 0.01f;
    public override void SetDouble(double dValue) => m_value = dValue > 0.01f;
    public override void SetString(string? strValue) => m_value = bool.TryParse(strValue, out bool word) && word;
    public override void SetWideStr(string? wstrValue) => SetString(wstrValue);
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => m_value = bsValue is { Length: > 0 };
    public override void SetObject(object? oValue) => m_value = oValue is not null;
    public override void SetUObject(EngineObject? oValue) => m_value = oValue != null;

    public override bool GetBool() => m_value;
    public override byte GetByte() => m_value ? (byte)1 : (byte)0;
    public override short GetShort() => GetByte();
    public override int GetInt() => GetByte();
    public override long GetInt64() => GetByte();
    public override float GetFloat() => GetByte();
    public override double GetDouble() => GetByte();
    public override string GetString() => Text(m_value);
    public override string GetWideStr() => GetString();
}
