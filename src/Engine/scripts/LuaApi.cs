using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// The functions of the Lua library that we use, under their own names. Errors in Lua jump over the stack, which the
/// runtime does not survive: whatever may fail is called through <see cref="lua_pcallk"/>, and nothing here raises one.
/// </summary>
[SetUpOnce]
internal static unsafe partial class LuaApi
{
    public const int Registry = -1_001_000;
    public const int AllResults = -1;

    private const string Library = "lua54";

    private static readonly nint s_library = NativeLibrary.Load(Library, typeof(LuaApi).Assembly, null);

    [LibraryImport(Library)]
    public static partial nint luaL_newstate();

    [LibraryImport(Library)]
    public static partial void lua_close(nint state);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial void luaL_requiref(nint state, string name, nint open, int isGlobal);

    [LibraryImport(Library)]
    public static partial int luaL_loadbufferx(nint state, byte* text, nuint size, byte* name, byte* mode);

    [LibraryImport(Library)]
    public static partial int lua_pcallk(nint state, int arguments, int results, int handler, nint context, nint continuation);

    [LibraryImport(Library)]
    public static partial int lua_checkstack(nint state, int more);

    [LibraryImport(Library)]
    public static partial int lua_gettop(nint state);

    [LibraryImport(Library)]
    public static partial void lua_settop(nint state, int top);

    [LibraryImport(Library)]
    public static partial void lua_rotate(nint state, int index, int by);

    [LibraryImport(Library)]
    public static partial void lua_pushvalue(nint state, int index);

    [LibraryImport(Library)]
    public static partial LuaType lua_type(nint state, int index);

    [LibraryImport(Library)]
    public static partial int lua_isinteger(nint state, int index);

    [LibraryImport(Library)]
    public static partial int lua_toboolean(nint state, int index);

    [LibraryImport(Library)]
    public static partial long lua_tointegerx(nint state, int index, int* isOne);

    [LibraryImport(Library)]
    public static partial double lua_tonumberx(nint state, int index, int* isOne);

    [LibraryImport(Library)]
    public static partial byte* lua_tolstring(nint state, int index, nuint* size);

    [LibraryImport(Library)]
    public static partial nint lua_touserdata(nint state, int index);

    [LibraryImport(Library)]
    public static partial nint lua_topointer(nint state, int index);

    [LibraryImport(Library)]
    public static partial void lua_pushnil(nint state);

    [LibraryImport(Library)]
    public static partial void lua_pushboolean(nint state, int value);

    [LibraryImport(Library)]
    public static partial void lua_pushinteger(nint state, long value);

    [LibraryImport(Library)]
    public static partial void lua_pushnumber(nint state, double value);

    [LibraryImport(Library)]
    public static partial byte* lua_pushlstring(nint state, byte* text, nuint size);

    [LibraryImport(Library)]
    public static partial void lua_pushcclosure(nint state, delegate* unmanaged[Cdecl]<nint, int> function, int upvalues);

    [LibraryImport(Library)]
    public static partial nint lua_newuserdatauv(nint state, nuint size, int userValues);

    [LibraryImport(Library)]
    public static partial int lua_setmetatable(nint state, int index);

    [LibraryImport(Library)]
    public static partial LuaType lua_rawgeti(nint state, int index, long key);

    [LibraryImport(Library)]
    public static partial void lua_rawseti(nint state, int index, long key);

    [LibraryImport(Library)]
    public static partial int luaL_ref(nint state, int table);

    [LibraryImport(Library)]
    public static partial void luaL_unref(nint state, int table, int reference);

    public static void Pop(nint state) => lua_settop(state, -2);

    /// <summary>Makes a standard library a global table.</summary>
    public static void Open(nint state, string name)
    {
        luaL_requiref(state, name == "base" ? "_G" : name, NativeLibrary.GetExport(s_library, $"luaopen_{name}"), isGlobal: 1);
        Pop(state);
    }
}

internal enum LuaType
{
    Nil,
    Boolean,
    LightUserData,
    Number,
    String,
    Table,
    Function,
    UserData,
    Thread,
}
