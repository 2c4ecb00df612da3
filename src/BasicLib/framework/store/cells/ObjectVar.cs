namespace Velmora.BasicLib.Store;

/// <summary>A cell for anything. It gives a value only as the very kind that it holds; asking for another one is an invalid cast.</summary>
public class ObjectVar : VarCell<ObjectVar, object?>
{
    public override byte GetVarType() => VarType.VT_OBJECT;

    public override void SetBool(bool bValue) => m_value = bValue;
    public override void SetByte(byte bValue) => m_value = bValue;
    public override void SetShort(short sValue) => m_value = sValue;
    public override void SetInt(int iValue) => m_value = iValue;
    public override void SetInt64(long lValue) => m_value = lValue;
    public override void SetFloat(float fValue) => m_value = fValue;
    public override void SetDouble(double dValue) => m_value = dValue;
    public override void SetString(string? strValue) => m_value = strValue;
    public override void SetWideStr(string? wstrValue) => m_value = wstrValue;
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => m_value = bsValue;
    public override void SetObject(object? oValue) => m_value = oValue;
    public override void SetUObject(EngineObject? oValue) => m_value = oValue;

    public override bool GetBool() => Unbox<bool>();
    public override byte GetByte() => Unbox<byte>();
    public override short GetShort() => Unbox<short>();
    public override int GetInt() => Unbox<int>();
    public override long GetInt64() => Unbox<long>();
    public override float GetFloat() => Unbox<float>();
    public override double GetDouble() => Unbox<double>();
    public override string GetString() => (string?)m_value ?? "";
    public override string GetWideStr() => GetString();
    public override byte[]? GetBytes() => (byte[]?)m_value;
    public override object? GetObject() => m_value;
    public override EngineObject? GetUObject() => (EngineObject?)m_value;

    private T Unbox<T>() where T : struct => m_value is null ? default : (T)m_value;
}
