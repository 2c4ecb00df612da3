using System.Collections.Concurrent;
using System.Text;
using static Velmora.Engine.LuaApi;

namespace Velmora.Engine;

/// <summary>
/// Carries values between C# and Lua's stack. Numbers, texts and truth values are copied; everything else is only
/// referred to: an object of the game is a small block of Lua memory that holds its place in a list here.
/// </summary>
internal sealed unsafe class LuaValues(LuaMachine machine)
{
    // Objects that Lua holds, by place. A place is free again when Lua has collected its block.
    private readonly List<object?> _objects = [];
    private readonly Stack<int> _free = new();
    private readonly Dictionary<object, int> _places = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<(Type Type, bool IsClass), LuaReference> _metatables = [];

    // One object for each value of an enumeration, so that scripts can use them as keys.
    private readonly Dictionary<object, object> _enumValues = [];

    private readonly Dictionary<nint, WeakReference<LuaReference>> _references = [];
    private readonly ConcurrentQueue<LuaReference> _unused = new();

    /// <summary>A weak table from places to blocks: the same object is the same value to Lua as long as it is held there.</summary>
    public LuaReference Blocks { get; set; } = null!;

    /// <summary>Makes the metatable for the objects of a class, or for the class itself.</summary>
    public LuaFunction NewMetatable { get; set; } = null!;

    public object?[] ReadFrom(nint state, int first)
    {
        int count = lua_gettop(state) - first + 1;
        object?[] values = count > 0 ? new object?[count] : [];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = Read(state, first + i);
        }
        return values;
    }

    public void Push(nint state, object? value)
    {
        switch (value)
        {
            case null or EngineObject { IsDestroyed: true }:
                lua_pushnil(state);
                break;
            case bool truth:
                lua_pushboolean(state, truth ? 1 : 0);
                break;
            case string text:
                PushText(state, text);
                break;
            case char letter:
                PushText(state, letter.ToString());
                break;
            case LuaTable.View view:
                Push(state, view.Table);
                break;
            case LuaReference reference:
                lua_rawgeti(state, Registry, reference.Id);
                break;
            case Enum:
                PushObject(state, _enumValues.TryGetValue(value, out object? known) ? known : _enumValues[value] = value);
                break;
            case float or double or decimal:
                lua_pushnumber(state, Convert.ToDouble(value));
                break;
            case ulong number:
                lua_pushinteger(state, unchecked((long)number));
                break;
            case int or long or uint or short or ushort or byte or sbyte:
                lua_pushinteger(state, Convert.ToInt64(value));
                break;
            default:
                PushObject(state, value);
                break;
        }
    }

    /// <summary>Lua has collected the block of this place.</summary>
    public void Forget(int place)
    {
        // The object may be back already, in another place.
        if (_places.TryGetValue(_objects[place]!, out int current) && current == place)
        {
            _places.Remove(_objects[place]!);
        }
        _objects[place] = null;
        _free.Push(place);
    }

    /// <summary>Nobody in C# holds this any more. Called on the runtime's own thread.</summary>
    public void Release(LuaReference reference) => _unused.Enqueue(reference);

    public void ReleaseUnused(nint state)
    {
        while (_unused.TryDequeue(out LuaReference? reference))
        {
            luaL_unref(state, Registry, reference.Id);
            if (_references.TryGetValue(reference.Address, out WeakReference<LuaReference>? last) && !last.TryGetTarget(out _))
            {
                _references.Remove(reference.Address);
            }
        }
    }

    private static void PushText(nint state, string text)
    {
        Span<byte> bytes = text.Length <= 256 ? stackalloc byte[256 * 3] : new byte[Encoding.UTF8.GetByteCount(text)];
        fixed (byte* start = bytes)
        {
            lua_pushlstring(state, start, (nuint)Encoding.UTF8.GetBytes(text, bytes));
        }
    }

    private object? Read(nint state, int index)
    {
        switch (lua_type(state, index))
        {
            case LuaType.Nil:
                return null;
            case LuaType.Boolean:
                return lua_toboolean(state, index) != 0;
            case LuaType.Number when lua_isinteger(state, index) != 0:
                long number = lua_tointegerx(state, index, null);
                return number == (int)number ? (object)(int)number : number;
            case LuaType.Number:
                return lua_tonumberx(state, index, null);
            case LuaType.String:
                nuint size;
                byte* text = lua_tolstring(state, index, &size);
                return Encoding.UTF8.GetString(text, (int)size);
            case LuaType.UserData:
                return _objects[*(int*)lua_touserdata(state, index)];
            case LuaType type:
                return ReadReference(state, index, type);
        }
    }

    private LuaReference ReadReference(nint state, int index, LuaType type)
    {
        nint address = lua_topointer(state, index);
        if (_references.TryGetValue(address, out WeakReference<LuaReference>? last) && last.TryGetTarget(out LuaReference? known))
        {
            return known;
        }
        lua_pushvalue(state, index);
        int id = luaL_ref(state, Registry);
        LuaReference reference = type switch
        {
            LuaType.Table => new LuaTable(machine, id, address),
            LuaType.Function => new LuaFunction(machine, id, address),
            _ => new LuaReference(machine, id, address),
        };
        _references[address] = new WeakReference<LuaReference>(reference);
        return reference;
    }

    private void PushObject(nint state, object value)
    {
        LuaReference metatable = Metatable(value is Type type ? (type, true) : (value.GetType(), false));
        bool isShared = value is Enum || !value.GetType().IsValueType;
        Push(state, Blocks);
        int place;
        if (isShared && _places.TryGetValue(value, out place))
        {
            if (lua_rawgeti(state, -1, place) == LuaType.UserData)
            {
                RemoveBelowTop(state);
                return;
            }
            Pop(state);
        }
        if (!_free.TryPop(out place))
        {
            place = _objects.Count;
            _objects.Add(null);
        }
        _objects[place] = value;
        *(int*)lua_newuserdatauv(state, sizeof(int), 0) = place;
        Push(state, metatable);
        lua_setmetatable(state, -2);
        if (isShared)
        {
            _places[value] = place;
            lua_pushvalue(state, -1);
            lua_rawseti(state, -3, place);
        }
        RemoveBelowTop(state);
    }

    private LuaReference Metatable((Type Type, bool IsClass) key)
    {
        if (!_metatables.TryGetValue(key, out LuaReference? metatable))
        {
            _metatables[key] = metatable = (LuaReference)NewMetatable.Call(key.Type.Name)[0]!;
        }
        return metatable;
    }

    private static void RemoveBelowTop(nint state)
    {
        lua_rotate(state, -2, 1);
        Pop(state);
    }
}
