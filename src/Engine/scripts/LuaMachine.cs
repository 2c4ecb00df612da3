using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Velmora.Engine.LuaApi;

namespace Velmora.Engine;

/// <summary>
/// Runs Lua scripts. They reach the game's classes, but neither files nor processes nor the classes of the runtime
/// that do. A machine belongs to the thread that made it.
/// </summary>
public sealed unsafe class LuaMachine : IDisposable
{
    private static readonly string[] s_libraries = ["base", "coroutine", "table", "string", "math", "utf8", "debug"];

    private readonly int _thread = Environment.CurrentManagedThreadId;
    private readonly nint _main;
    private readonly GCHandle _self;
    private readonly LuaValues _values;
    private readonly ScriptLibrary _library;
    private readonly LuaFunction _explain;
    private readonly LuaFunction _beginning;
    private readonly LuaFunction _compile;
    private readonly LuaFunction _newEnvironment;

    // The coroutine that runs now, or the main state.
    private nint _state;
    private int _depth;
    private bool _isDisposed;
    private Exception? _lastFailure;

    /// <param name="load">Gives the text of the script that another one requires, by the name used there; null when there is none.</param>
    public LuaMachine(Func<string, string?> load)
    {
        _main = _state = luaL_newstate();
        _self = GCHandle.Alloc(this);
        // Lua's extra space: one pointer in front of each state, which new coroutines inherit.
        *((nint*)_main - 1) = GCHandle.ToIntPtr(_self);
        foreach (string library in s_libraries)
        {
            Open(_main, library);
        }
        _values = new LuaValues(this);
        _library = new ScriptLibrary(load);
        if (RunPrelude() is not [LuaFunction explain, LuaFunction beginning, LuaFunction compile, LuaFunction newEnvironment, LuaFunction getField, LuaFunction setField, LuaFunction newMetatable, LuaTable blocks])
        {
            throw new InvalidOperationException("The prelude of the scripts is damaged.");
        }
        (_explain, _beginning, _compile, _newEnvironment, GetField, SetField) = (explain, beginning, compile, newEnvironment, getField, setField);
        (_values.NewMetatable, _values.Blocks) = (newMetatable, blocks);
    }

    internal LuaFunction GetField { get; }

    internal LuaFunction SetField { get; }

    /// <summary>Runs a script and gives what it returns.</summary>
    /// <param name="text">The script's source.</param>
    /// <param name="name">What errors call it.</param>
    /// <param name="environment">Where its globals live; the machine's own when there is none.</param>
    /// <exception cref="ScriptException">The script is damaged or fails.</exception>
    public object?[] Run(string text, string name, LuaTable? environment = null)
    {
        environment?.Script = name;
        return ((LuaFunction)_compile.Call(text, name, environment)[0]!).Call();
    }

    /// <summary>A table for the globals of one script, which sees the machine's globals where it has none of its own.</summary>
    public LuaTable NewEnvironment() => (LuaTable)_newEnvironment.Call()[0]!;

    /// <summary>Gives back what the game no longer holds. Call it once a frame.</summary>
    public void Tick()
    {
        if (!_isDisposed)
        {
            _values.ReleaseUnused(_main);
        }
    }

    /// <summary>Ends the machine and every patch that its scripts made. A script that does this itself still runs to its end.</summary>
    public void Dispose()
    {
        if (!_isDisposed)
        {
            _isDisposed = true;
            _library.RemovePatches();
            CloseWhenIdle();
        }
    }

    internal object?[] Call(LuaReference function, params ReadOnlySpan<object?> arguments)
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        if (Environment.CurrentManagedThreadId != _thread)
        {
            throw new InvalidOperationException("Scripts run on the main thread only.");
        }
        nint state = _state;
        int top = lua_gettop(state);
        _depth++;
        try
        {
            Reserve(state, arguments.Length + 8);
            _values.Push(state, _explain);
            _values.Push(state, function);
            foreach (object? argument in arguments)
            {
                _values.Push(state, argument);
            }
            bool isDone = lua_pcallk(state, arguments.Length, AllResults, top + 1, 0, 0) == 0;
            object?[] results = _values.ReadFrom(state, top + 2);
            return isDone ? results : throw NewException(results, function);
        }
        finally
        {
            lua_settop(state, top);
            _depth--;
            CloseWhenIdle();
        }
    }

    /// <summary>The script and the line where a function begins, or the first one of a table, for the beginning of a message; empty when there is none.</summary>
    internal string PlaceOf(LuaReference value) => _isDisposed ? "" : Call(_beginning, value)[0] as string ?? "";

    internal void Release(LuaReference reference) => _values.Release(reference);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Enter(nint state) => Of(state).Answer(state);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Collect(nint state)
    {
        Of(state)._values.Forget(*(int*)lua_touserdata(state, 1));
        return 0;
    }

    private static LuaMachine Of(nint state) => (LuaMachine)GCHandle.FromIntPtr(*((nint*)state - 1)).Target!;

    private static void Reserve(nint state, int places)
    {
        if (lua_checkstack(state, places) == 0)
        {
            throw new InsufficientExecutionStackException("The stack of the scripts is full.");
        }
    }

    // Every call of a script into C# comes through here. A function's number and its arguments go in. Out come true and
    // the results, or false with a message and whether that names its place, of which the prelude makes an error, since
    // C# cannot raise one.
    private int Answer(nint state)
    {
        nint outer = _state;
        _state = state;
        try
        {
            object?[] results = _library.Call((int)lua_tointegerx(state, 1, null), _values.ReadFrom(state, 2));
            lua_settop(state, 0);
            Reserve(state, results.Length + 8);
            lua_pushboolean(state, 1);
            foreach (object? result in results)
            {
                _values.Push(state, result);
            }
            return results.Length + 1;
        }
        catch (Exception failure)
        {
            _lastFailure = failure;
            lua_settop(state, 0);
            lua_pushboolean(state, 0);
            _values.Push(state, failure.Message);
            lua_pushboolean(state, failure is ScriptException ? 1 : 0);
            return 3;
        }
        finally
        {
            _state = outer;
        }
    }

    private object?[] RunPrelude()
    {
        using StreamReader reader = new(typeof(LuaMachine).Assembly.GetManifestResourceStream("Prelude.lua")!);
        byte[] text = System.Text.Encoding.UTF8.GetBytes(reader.ReadToEnd());
        fixed (byte* bytes = text, name = "@Prelude\0"u8)
        {
            luaL_loadbufferx(_main, bytes, (nuint)text.Length, name, null);
        }
        lua_pushcclosure(_main, &Enter, 0);
        lua_pushcclosure(_main, &Collect, 0);
        lua_pcallk(_main, 2, AllResults, 0, 0, 0);
        object?[] results = _values.ReadFrom(_main, 1);
        lua_settop(_main, 0);
        return results;
    }

    private ScriptException NewException(object?[] results, LuaReference function)
    {
        string message = results is [string text, ..] ? text : "unknown error";
        message = message.StartsWith("?: ", StringComparison.Ordinal) ? PlaceOf(function) + message[3..] : message;
        // Lua keeps only the text of a C# exception; by it the exception itself is found again.
        Exception? cause = _lastFailure is not null && message.Contains(_lastFailure.Message, StringComparison.Ordinal) ? _lastFailure : null;
        _lastFailure = null;
        return new ScriptException(message, cause);
    }

    private void CloseWhenIdle()
    {
        if (_isDisposed && _depth == 0)
        {
            lua_close(_main);
            _self.Free();
        }
    }
}
