namespace Velmora.BasicLib.Store;

public class BytesVar : VarCell<BytesVar, byte[]?>
{
    public override byte GetVarType() => VarType.VT_BYTES;

    public override void SetBool(bool bValue) => m_value = null;
    public override void SetByte(byte bValue) => m_value = null;
    public override void SetShort(short sValue) => m_value = null;
    public override void SetInt(int iValue) => m_value = null;
    public override void SetInt64(long lValue) => m_value = null;
    public override void SetFloat(float fValue) => m_value = null;
    public override void SetDouble(double dValue) => m_value = null;
    public override void SetString(string? strValue) => m_value = Encode(strValue);
    public override void SetWideStr(string? wstrValue) => m_value = Encode(wstrValue);

    /// <summary>Keeps the whole array, or a copy of all of it; start and count narrow nothing.</summary>
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => m_value = bdump ? (byte[]?)bsValue?.Clone() : bsValue;

    public override void SetObject(object? oValue) => m_value = (byte[]?)oValue;
    public override void SetUObject(EngineObject? oValue) => m_value = null;

    public override bool GetBool() => m_value is not null;
    public override string GetString() => Decode(m_value);
    public override string GetWideStr() => Decode(m_value);
    public override byte[]? GetBytes() => m_value;
    public override object? GetObject() => m_value;
}
