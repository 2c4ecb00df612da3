using System.Reflection;

namespace Velmora.Engine;

/// <summary>Replaces methods by functions of scripts.</summary>
internal sealed class Hotfix
{
    // What runs in place of each method, by the class that was named: one kind of a generic class, or the generic class for
    // all others. Its kinds share their methods, which the module knows by number.
    private readonly Dictionary<(Module, int), Dictionary<Type, LuaFunction>> _functions = [];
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
            if (!_functions.TryGetValue((method.Module, method.MetadataToken), out Dictionary<Type, LuaFunction>? byClass))
            {
                _functions.Add((method.Module, method.MetadataToken), byClass = []);
            }
            byClass.Remove(type);
            if (function is not null)
            {
                byClass.Add(type, function);
            }
            HotPatch.Replace(method, byClass.Count == 0 ? null : (exact, frame) => Answer(byClass, exact, frame));
        }
        ScriptMethods bodies = new(type, name, methods);
        return given => bodies.CallBody(given, _running.TryPeek(out MethodBase? running) ? running : null);
    }

    public void RemoveAll()
    {
        foreach ((Module module, int method) in _functions.Keys)
        {
            HotPatch.Replace(module.ResolveMethod(method)!, null);
        }
    }

    private bool Answer(Dictionary<Type, LuaFunction> byClass, MethodBase exact, object?[] frame)
    {
        Type type = exact.DeclaringType!;
        if (!byClass.TryGetValue(type, out LuaFunction? function) && !(type.IsGenericType && byClass.TryGetValue(type.GetGenericTypeDefinition(), out function)))
        {
            return false;
        }
        ScriptMethod method = ScriptMethod.Of(exact);
        int first = exact.IsStatic ? 1 : 2;
        _running.Push(exact);
        try
        {
            frame[0] = function.Answer(method, [.. frame[1..first], .. method.ToScript(frame[first..])], frame.AsSpan(first));
            return true;
        }
        finally
        {
            _running.Pop();
        }
    }
}
