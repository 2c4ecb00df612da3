using System.Collections;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>A table of a script.</summary>
public sealed class LuaTable : LuaReference
{
    internal LuaTable(LuaMachine machine, int id, nint address) : base(machine, id, address)
    {
    }

    /// <summary>The script among whose globals the table was found.</summary>
    internal string? Script { get; set; }

    /// <summary>The value under a key, as a script would read it.</summary>
    public object? this[object key]
    {
        get
        {
            object? value = Machine.Call(Machine.GetField, this, key)[0];
            (value as LuaTable)?.Script ??= Script;
            return value;
        }
        set => Machine.Call(Machine.SetField, this, key, value);
    }

    /// <summary>
    /// The table seen as an interface: each call goes to the function of that name, with the table as first argument.
    /// Out parameters take no argument; after the result come the values of ref and out parameters.
    /// </summary>
    public T As<T>() where T : class => (T)As(typeof(T));

    internal object As(Type type)
    {
        object view = DispatchProxy.Create(type, typeof(View));
        ((View)view).Table = this;
        return view;
    }

    // An empty table has no lines; its script begins with it as a rule.
    private string Place => Machine.PlaceOf(this) is { Length: > 0 } place ? place : Script is null ? "" : $"{Script}:1: ";

    /// <summary>The items under 1, 2, 3 and so on, as an array or a list of this type.</summary>
    internal IList ToList(Type type)
    {
        Type element = type.GetElementType() ?? (type.IsGenericType ? type.GetGenericArguments()[0] : typeof(object));
        IList items = type.IsArray ? new ArrayList() : (IList)Activator.CreateInstance(type)!;
        for (int i = 1; this[i] is { } item; i++)
        {
            items.Add(ScriptValue.To(item, element));
        }
        return type.IsArray ? ((ArrayList)items).ToArray(element) : items;
    }

    /// <summary>The proxy behind an interface; the runtime derives a class from it (<see cref="DispatchProxy"/>).</summary>
    internal class View : DispatchProxy
    {
        internal LuaTable Table { get; set; } = null!;

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            ScriptMethod method = ScriptMethod.Of(targetMethod!);
            return Table[targetMethod!.Name] is LuaFunction function
                ? function.Answer(method, [Table, .. method.ToScript(args!)], args)
                : throw new ScriptException($"{Table.Place}no such function {targetMethod.Name}");
        }
    }
}
