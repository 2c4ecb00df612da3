using System.Reflection;

namespace Velmora.Engine;

/// <summary>Replaces methods by functions of scripts.</summary>
internal sealed class Hotfix
{
    private readonly HashSet<MethodBase> _replaced = [];
    private readonly Stack<MethodBase> _running = new();

    /// <summary>Sends the calls of a class's own methods of this name, or of its constructors, to the function; without one they run their own bodies again.</summary>
    /// <returns>What runs the methods' own bodies.</returns>
    public Func<object?[], object?[]> Replace(Type type, string name, LuaFunction? function)
    {
        MethodBase[] methods =
        [
            .. type.GetMember(name, MemberTypes.Method | MemberTypes.Constructor, BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
                .Cast<MethodBase>().Where(HotPatch.IsOpen),
        ];
        if (methods.Length == 0)
        {
            throw new MissingMethodException($"{type.FullName} has no method {name} of its own that can be replaced");
        }
        foreach (MethodBase method in methods)
        {
            HotPatch.Replace(method, function is null ? null : (exact, frame) => Answer(function, exact, frame));
            _replaced.Add(method);
        }
        ScriptMethods bodies = new(type, name, methods);
        return given => bodies.CallBody(given, _running.TryPeek(out MethodBase? running) ? running : null);
    }

    public void RemoveAll()
    {
        foreach (MethodBase method in _replaced)
        {
            HotPatch.Replace(method, null);
        }
    }

    private void Answer(LuaFunction function, MethodBase exact, object?[] frame)
    {
        ScriptMethod method = ScriptMethod.Of(exact);
        int first = exact.IsStatic ? 1 : 2;
        _running.Push(exact);
        try
        {
            frame[0] = function.Answer(method, [.. frame[1..first], .. method.ToScript(frame[first..])], frame.AsSpan(first));
        }
        finally
        {
            _running.Pop();
        }
    }
}
