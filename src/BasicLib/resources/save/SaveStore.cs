using System.Runtime.CompilerServices;

namespace Velmora.BasicLib.Utils;

/// <summary>A list of plain values that are read back in the order in which they were added, each as the kind it was added as. One thread uses a store at a time.</summary>
public class SaveStore
{
    private static readonly ObjectPool<SaveStore> s_saveStores = new(null, static store => store.Clear());

    private readonly List<IVar> m_params = new(32);

    /// <summary>The cell that the next read without an index takes.</summary>
    public int position { get; set; }

    public static SaveStore Get() => s_saveStores.Get();

    public static void Release(SaveStore store) => s_saveStores.Release(store);

    public int GetCount() => m_params.Count;

    /// <summary>The cell at the index, or none.</summary>
    public IVar? GetVar(int iIndex) => (uint)iIndex < (uint)m_params.Count ? m_params[iIndex] : null;

    public SaveStore AddBool(bool bValue) => Add(BoolVar.CreateVar(bValue));
    public SaveStore AddByte(byte byValue) => Add(ByteVar.CreateVar(byValue));
    public SaveStore AddShort(short sValue) => Add(ShortVar.CreateVar(sValue));
    public SaveStore AddInt(int iValue) => Add(IntVar.CreateVar(iValue));
    public SaveStore AddInt64(long lValue) => Add(Int64Var.CreateVar(lValue));
    public SaveStore AddFloat(float fValue) => Add(FloatVar.CreateVar(fValue));
    public SaveStore AddDouble(double dValue) => Add(DoubleVar.CreateVar(dValue));
    public SaveStore AddString(string? strValue) => Add(StringVar.CreateVar(strValue));

    /// <summary>Adds the array itself, or a copy of all of it; start and count narrow nothing.</summary>
    public SaveStore AddBytes(byte[]? byValue, bool bDump, int start, int count)
    {
        BytesVar cell = BytesVar.CreateVar();
        cell.SetBytes(byValue, bDump, start, count);
        return Add(cell);
    }

    // The forms without an index read at the cursor, which moves on whether or not the read succeeds.
    public bool GetBool(int index) => Read(index, VarType.VT_BOOL)?.GetBool() ?? false;
    public bool GetBool() => GetBool(position++);

    public byte GetByte(int index) => Read(index, VarType.VT_BYTE)?.GetByte() ?? 0;
    public byte GetByte() => GetByte(position++);

    public short GetShort(int index) => Read(index, VarType.VT_SHORT)?.GetShort() ?? 0;
    public short GetShort() => GetShort(position++);

    public int GetInt(int index) => Read(index, VarType.VT_INT)?.GetInt() ?? 0;
    public int GetInt() => GetInt(position++);

    public long GetInt64(int index) => Read(index, VarType.VT_INT64)?.GetInt64() ?? 0;
    public long GetInt64() => GetInt64(position++);

    public float GetFloat(int index) => Read(index, VarType.VT_FLOAT)?.GetFloat() ?? 0f;
    public float GetFloat() => GetFloat(position++);

    public double GetDouble(int index) => Read(index, VarType.VT_DOUBLE)?.GetDouble() ?? 0d;
    public double GetDouble() => GetDouble(position++);

    public string GetString(int index) => Read(index, VarType.VT_STRING) is { } cell ? cell.GetString()! : "";
    public string GetString() => GetString(position++);

    public byte[] GetBytes(int index) => Read(index, VarType.VT_BYTES) is { } cell ? cell.GetBytes()! : [];
    public byte[] GetBytes() => GetBytes(position++);

    public SaveStore Clone()
    {
        SaveStore copy = Get();
        copy.Copy(this);
        return copy;
    }

    /// <summary>Replaces the content by copies of all values of another store.</summary>
    public void Copy(SaveStore varStore) => Copy(varStore, 0, varStore.GetCount());

    public void Copy(SaveStore varStore, int start, int count)
    {
        Clear();
        Append(varStore, start, count);
    }

    public void Append(SaveStore varStore) => Append(varStore, 0, varStore.GetCount());

    /// <summary>Adds copies of so many values of another store. They are always copies, whatever the last argument says.</summary>
    public void Append(SaveStore varStore, int start, int count, bool clone = false)
    {
        int end = (int)Math.Min(varStore.GetCount(), (long)start + count);
        for (int index = start; index < end; index++)
        {
            IVar cell = varStore.m_params[index];
            _ = cell.GetVarType() switch
            {
                VarType.VT_BOOL => AddBool(cell.GetBool()),
                VarType.VT_INT => AddInt(cell.GetInt()),
                VarType.VT_INT64 => AddInt64(cell.GetInt64()),
                VarType.VT_FLOAT => AddFloat(cell.GetFloat()),
                VarType.VT_DOUBLE => AddDouble(cell.GetDouble()),
                VarType.VT_STRING => AddString(cell.GetString() ?? ""),
                VarType.VT_BYTES => AddBytes(cell.GetBytes() ?? [], true, 0, 0),
                VarType.VT_BYTE => AddByte(cell.GetByte()),
                _ => AddShort(cell.GetShort()),
            };
        }
    }

    public void Clear()
    {
        foreach (IVar cell in m_params)
        {
            cell.Destroy();
        }
        m_params.Clear();
        position = 0;
    }

    private SaveStore Add(IVar cell)
    {
        m_params.Add(cell);
        return this;
    }

    private IVar? Read(int index, byte kind, [CallerMemberName] string getter = "")
    {
        IVar? cell = GetVar(index);
        if (cell is null)
        {
            if (Define.IsEditor)
            {
                LogUtils.Warning($"SaveStore {getter} failed. var is null.");
            }
            return null;
        }
        if (cell.GetVarType() == kind)
        {
            return cell;
        }
        string failure = $"SaveStore {getter} failed. type = {cell.GetVarType()} position = {index}";
        if (Define.IsEditor)
        {
            throw new ArgumentException($"{failure} SaveStore = {this}");
        }
        LogUtils.Error(failure);
        return null;
    }
}
