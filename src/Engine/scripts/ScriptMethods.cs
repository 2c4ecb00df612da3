using System.Reflection;

namespace Velmora.Engine;

/// <summary>The methods of a class that share a name, or its constructors. A script's arguments decide which one it means.</summary>
internal sealed class ScriptMethods(Type type, string name, IEnumerable<MethodBase> methods)
{
    private readonly ScriptMethod[] _methods = [.. methods.Select(ScriptMethod.Of)];

    /// <param name="given">The object unless the method is static, type arguments that do not follow from the others, the arguments.</param>
    public object?[] Call(ReadOnlySpan<object?> given)
    {
        object? target = _methods[0].Method.IsStatic ? null : TakeTarget(ref given);
        (ScriptMethod method, object?[] arguments) = Choose(given, _methods);
        return method.ToResults(method.Method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null), arguments);
    }

    /// <summary>Makes an object. A structure needs no constructor for its empty value.</summary>
    public object Construct(ReadOnlySpan<object?> given)
    {
        if (given.Length == 0 && type.IsValueType)
        {
            return Activator.CreateInstance(type)!;
        }
        (ScriptMethod constructor, object?[] arguments) = Choose(given, _methods);
        return ((ConstructorInfo)constructor.Method).Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>Runs the own body of a method that may be replaced.</summary>
    /// <param name="given">As for <see cref="Call"/>; a constructor gets its object too.</param>
    /// <param name="running">The replaced method that is being called now, if any: that one is meant if it is among these.</param>
    public object?[] CallBody(ReadOnlySpan<object?> given, MethodBase? running)
    {
        bool isMeant = running is not null && _methods.Any(method => method.Method.HasSameMetadataDefinitionAs(running));
        ScriptMethod[] candidates = isMeant ? [ScriptMethod.Of(running!)] : _methods;
        object? target = candidates[0].Method.IsStatic ? null : TakeTarget(ref given);
        (ScriptMethod method, object?[] arguments) = Choose(given, candidates);
        return method.ToResults(HotPatch.RunBody(method.Method, target, arguments), arguments);
    }

    private object TakeTarget(ref ReadOnlySpan<object?> given)
    {
        object? target = given.Length > 0 ? given[0] : null;
        if (target is null || !(type.IsGenericTypeDefinition || type.IsInstanceOfType(target)))
        {
            throw new ArgumentException($"{name} was called on {ScriptValue.Describe(target)}; it needs an object of {type.Name}, as in object:{name}()");
        }
        given = given[1..];
        return target;
    }

    private (ScriptMethod Method, object?[] Arguments) Choose(ReadOnlySpan<object?> given, ScriptMethod[] candidates)
    {
        (ScriptMethod, object?[])? nearest = null;
        int least = int.MaxValue;
        foreach (ScriptMethod candidate in candidates)
        {
            ReadOnlySpan<object?> rest = given;
            if (candidate.Close(ref rest) is { } method && method.Fit(rest, out int distance) is { } arguments && distance < least)
            {
                (nearest, least) = ((method, arguments), distance);
            }
        }
        if (nearest is null)
        {
            string values = string.Join(", ", given.ToArray().Select(ScriptValue.Describe));
            throw new ArgumentException($"{type.Name}.{name} does not take ({values}); there is {string.Join(" and ", candidates.AsEnumerable())}");
        }
        return nearest.Value;
    }
}
