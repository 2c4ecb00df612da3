using System.Text;

namespace Velmora.BasicLib.Store;

public partial class VarStore
{
    /// <summary>A copy with copies of all nested stores; none for none.</summary>
    public static VarStore? Clone(VarStore? store) => store?.Clone();

    public VarStore Clone()
    {
        VarStore copy = CreateVarStore();
        copy.Copy(this);
        return copy;
    }

    public void Copy(VarStore varStore) => Copy(varStore, 0, varStore.GetCount());

    /// <summary>Replaces the content by copies of so many cells of another store.</summary>
    public void Copy(VarStore varStore, int start, int count)
    {
        Clear();
        Append(varStore, start, count, true);
    }

    public void Append(VarStore varStore) => Append(varStore, 0, varStore.GetCount(), true);

    /// <summary>Adds copies of so many cells of another store. Without cloning both stores hold the same nested stores, and the first to go takes them along.</summary>
    public void Append(VarStore varStore, int start, int count, bool clone)
    {
        int end = (int)Math.Min(varStore.GetCount(), (long)start + count);
        for (int index = start; index < end; index++)
        {
            if (varStore.GetVar(index) is { } cell)
            {
                AppendCell(cell, index, clone);
            }
        }
    }

    private void AppendCell(IVar cell, int index, bool clone)
    {
        if (CopyPlain(cell) is { } copy)
        {
            AddVar(copy);
            return;
        }
        switch (cell.GetVarType())
        {
            case VarType.VT_WIDESTR:
                AddWideStr(cell.GetWideStr() ?? "");
                break;
            case VarType.VT_OBJECT:
                AddObject(cell.GetObject() ?? new object());
                break;
            case VarType.VT_UOBJECT:
                AddUObject(cell.GetUObject());
                break;
            case VarType.VT_VECTOR3:
                AddVector3(cell.GetVector3());
                break;
            case VarType.VT_DELEGATE:
                AddDelegate((System.Delegate?)cell.GetDelegate());
                break;
            case VarType.VT_VARSTORE:
                AddStore(clone ? Clone(cell.GetStore()) : cell.GetStore());
                break;
            default:
                LogUtils.Error($"VarStore::Append not found type = {cell.GetVarType()} position = {index}");
                break;
        }
    }

    /// <summary>All values, each followed by a comma.</summary>
    public override string ToString()
    {
        StringBuilder text = new();
        for (int i = 0; i < m_params.Count; i++)
        {
            text.Append(GetVarList(this, i)).Append(',');
        }
        return text.ToString();
    }

    /// <summary>The value at the index as text.</summary>
    public static string? GetVarList(VarStore args, int index)
    {
        IVar? cell = args.GetVar(index);
        switch (cell?.GetVarType())
        {
            case VarType.VT_BOOL or VarType.VT_INT or VarType.VT_INT64 or VarType.VT_FLOAT or VarType.VT_DOUBLE or VarType.VT_BYTE or VarType.VT_SHORT or VarType.VT_STRING:
                return cell.GetString();
            case VarType.VT_OBJECT:
                return cell.GetObject()?.ToString() ?? "null";
            case VarType.VT_BYTES:
                return cell.GetBytes() is { } bytes ? $"byte:{{{string.Concat(bytes.Select(static value => $"{value},"))}}}" : "null";
            case VarType.VT_VECTOR3:
                return Maths.Text(cell.GetVector3());
            case VarType.VT_DELEGATE:
                return (cell.GetDelegate() as System.Delegate)?.Method.Name ?? "null";
            case VarType.VT_VARSTORE:
                return cell.GetStore() is { } nested ? $"store:{{{nested}}}" : "null";
            default:
                return "null";
        }
    }
}
