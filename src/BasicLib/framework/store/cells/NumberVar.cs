using System.Numerics;

namespace Velmora.BasicLib.Store;

/// <summary>A cell for a number. Fractions are dropped toward zero and numbers that are too wide keep their low bits.</summary>
public abstract class NumberVar<TSelf, TValue> : VarCell<TSelf, TValue>
    where TSelf : NumberVar<TSelf, TValue>, new()
    where TValue : struct, INumber<TValue>
{
    public override void SetBool(bool bValue) => m_value = bValue ? TValue.One : TValue.Zero;
    public override void SetByte(byte bValue) => m_value = TValue.CreateTruncating(bValue);
    public override void SetShort(short sValue) => m_value = TValue.CreateTruncating(sValue);
    public override void SetInt(int iValue) => m_value = TValue.CreateTruncating(iValue);
    public override void SetInt64(long lValue) => m_value = TValue.CreateTruncating(lValue);
    public override void SetFloat(float fValue) => SetDouble(fValue);
    public override void SetString(string? strValue) => m_value = Parse<TValue>(strValue);
    public override void SetWideStr(string? wstrValue) => SetString(wstrValue);
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => SetBool(bsValue is { Length: > 0 });
    public override void SetObject(object? oValue) => SetBool(oValue is not null);
    public override void SetUObject(EngineObject? oValue) => SetBool(oValue != null);

    public override byte GetByte() => (byte)Whole;
    public override short GetShort() => (short)Whole;
    public override int GetInt() => (int)Whole;
    public override long GetInt64() => Whole;
    public override float GetFloat() => float.CreateTruncating(m_value);
    public override double GetDouble() => double.CreateTruncating(m_value);
    public override string GetString() => Text(m_value);
    public override string GetWideStr() => GetString();

    private long Whole => long.CreateTruncating(m_value);
}

public abstract class WholeNumberVar<TSelf, TValue> : NumberVar<TSelf, TValue>
    where TSelf : WholeNumberVar<TSelf, TValue>, new()
    where TValue : struct, IBinaryInteger<TValue>
{
    public override void SetDouble(double dValue) => SetInt64((long)dValue);
    public override bool GetBool() => m_value == TValue.One;
}

public abstract class FractionVar<TSelf, TValue> : NumberVar<TSelf, TValue>
    where TSelf : FractionVar<TSelf, TValue>, new()
    where TValue : struct, IFloatingPoint<TValue>
{
    public override void SetDouble(double dValue) => m_value = TValue.CreateTruncating(dValue);
    public override bool GetBool() => m_value > TValue.CreateTruncating(1e-5f);
}

public class ByteVar : WholeNumberVar<ByteVar, byte>
{
    public override byte GetVarType() => VarType.VT_BYTE;
}

public class ShortVar : WholeNumberVar<ShortVar, short>
{
    public override byte GetVarType() => VarType.VT_SHORT;
}

public class IntVar : WholeNumberVar<IntVar, int>
{
    public override byte GetVarType() => VarType.VT_INT;
}

public class Int64Var : WholeNumberVar<Int64Var, long>
{
    public override byte GetVarType() => VarType.VT_INT64;
}

public class FloatVar : FractionVar<FloatVar, float>
{
    public override byte GetVarType() => VarType.VT_FLOAT;
}

public class DoubleVar : FractionVar<DoubleVar, double>
{
    public override byte GetVarType() => VarType.VT_DOUBLE;
}
