using System.Text;

namespace Velmora.BasicLib.Store;

public partial class VarStore
{
    /// <summary>A copy with copies of all nested stores; null for null.</summary>
    public static VarStore? Clone(VarStore? store) => store?.Clone();

    public VarStore Clone()
    {
        VarStore copy = CreateVarStore();
        copy.Copy(this);
        return copy;
    }

    protected override IVar? CopyOf(IVar cell, int index, bool clone)
    {
        switch (cell.GetVarType())
        {
            case VarType.VT_WIDESTR:
                return WideStrVar.CreateVar(cell.GetWideStr() ?? "");
            case VarType.VT_OBJECT:
                return ObjectVar.CreateVar(cell.GetObject() ?? new object());
            case VarType.VT_UOBJECT:
                return UObjectVar.CreateVar(cell.GetUObject());
            case VarType.VT_VECTOR3:
                return Vector3Var.CreateVar(cell.GetVector3());
            case VarType.VT_DELEGATE:
                return DelegateVar.CreateVar((System.Delegate?)cell.GetDelegate());
            case VarType.VT_VARSTORE:
                return StoreVar.CreateVar(clone ? Clone(cell.GetStore()) : cell.GetStore());
        }
        IVar? copy = base.CopyOf(cell, index, clone);
        if (copy is null)
        {
            LogUtils.Error($"VarStore::Append not found type = {cell.GetVarType()} position = {index}");
        }
        return copy;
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
