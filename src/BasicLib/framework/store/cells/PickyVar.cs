using System.Numerics;

namespace Velmora.BasicLib.Store;

/// <summary>A cell that takes nothing but its own kind: any other value empties it.</summary>
public abstract class PickyVar<TSelf, TValue> : VarCell<TSelf, TValue> where TSelf : PickyVar<TSelf, TValue>, new()
{
    public override void SetBool(bool bValue) => Clear();
    public override void SetByte(byte bValue) => Clear();
    public override void SetShort(short sValue) => Clear();
    public override void SetInt(int iValue) => Clear();
    public override void SetInt64(long lValue) => Clear();
    public override void SetFloat(float fValue) => Clear();
    public override void SetDouble(double dValue) => Clear();
    public override void SetString(string? strValue) => Clear();
    public override void SetWideStr(string? wstrValue) => Clear();
    public override void SetUtf8String(string? utf8strValue) => Clear();
    public override void SetBytes(byte[]? bsValue, bool bdump, int start, int count) => Clear();
    public override void SetObject(object? oValue) => Clear();
    public override void SetUObject(EngineObject? oValue) => Clear();
    public override void SetVector3(Vector3 vValue) => Clear();
    public override void SetDelegate(System.Delegate? dValue) => Clear();
    public override void SetStore(VarStore? varStore) => Clear();
}

public class Vector3Var : PickyVar<Vector3Var, Vector3>
{
    public override byte GetVarType() => VarType.VT_VECTOR3;
    public override void SetVector3(Vector3 vValue) => m_value = vValue;
    public override Vector3 GetVector3() => m_value;
}

/// <summary>Holds a scene object, a component or an asset. A destroyed one counts as null.</summary>
public class UObjectVar : PickyVar<UObjectVar, EngineObject?>
{
    public override byte GetVarType() => VarType.VT_UOBJECT;
    public override void SetUObject(EngineObject? oValue) => m_value = oValue;

    public override bool GetBool() => m_value != null;
    public override byte GetByte() => GetBool() ? (byte)1 : (byte)0;
    public override short GetShort() => GetByte();
    public override int GetInt() => GetByte();
    public override long GetInt64() => GetByte();
    public override float GetFloat() => GetByte();
    public override double GetDouble() => GetByte();
    public override string GetString() => m_value == null ? "" : m_value.Name;
    public override string GetWideStr() => GetString();
    public override EngineObject? GetUObject() => m_value;
}
