using System.Numerics;

namespace Velmora.BasicLib.Store;

/// <summary>
/// One value of one kind. Each cell class says how it takes and gives values of other kinds; what it does not know,
/// it ignores or answers with nothing.
/// </summary>
public abstract class IVar : IDestroied
{
    public virtual bool destroied { get; set; }

    public virtual byte GetVarType() => VarType.VT_NONE;

    /// <summary>Forgets the value.</summary>
    public virtual void Clear() { }

    /// <summary>Gives the cell back to its pool.</summary>
    public virtual void Destroy() { }

    public virtual void SetBool(bool bValue) { }
    public virtual void SetByte(byte bValue) { }
    public virtual void SetShort(short sValue) { }
    public virtual void SetInt(int iValue) { }
    public virtual void SetInt64(long lValue) { }
    public virtual void SetFloat(float fValue) { }
    public virtual void SetDouble(double dValue) { }
    public virtual void SetString(string? strValue) { }
    public virtual void SetWideStr(string? wstrValue) { }
    public virtual void SetUtf8String(string? utf8strValue) { }
    public virtual void SetBytes(byte[]? bsValue, bool bdump, int start, int count) { }
    public virtual void SetObject(object? oValue) { }
    public virtual void SetUObject(EngineObject? oValue) { }
    public virtual void SetVector3(Vector3 vValue) { }
    public virtual void SetDelegate(System.Delegate? dValue) { }
    public virtual void SetStore(VarStore? varStore) { }

    public virtual bool GetBool() => false;
    public virtual byte GetByte() => 0;
    public virtual short GetShort() => 0;
    public virtual int GetInt() => 0;
    public virtual long GetInt64() => 0;
    public virtual float GetFloat() => 0f;
    public virtual double GetDouble() => 0d;
    public virtual string? GetString() => "";
    public virtual string? GetWideStr() => "";
    public virtual string? GetUtf8String() => "";
    public virtual byte[]? GetBytes() => null;
    public virtual object? GetObject() => null;
    public virtual EngineObject? GetUObject() => null;
    public virtual Vector3 GetVector3() => Vector3.Zero;
    public virtual object? GetDelegate() => null;
    public virtual VarStore? GetStore() => null;
}
