using System.Reflection;

namespace Velmora.Engine;

/// <summary>
/// A method as scripts see it. Out parameters take no argument; after the result come the values of ref and out
/// parameters. That holds for methods that scripts call, replace or stand in for.
/// </summary>
internal sealed class ScriptMethod
{
    private static readonly Dictionary<MethodBase, ScriptMethod> s_known = [];

    private readonly Parameter[] _parameters;
    private readonly Type _result;

    private ScriptMethod(MethodBase method)
    {
        Method = method;
        _parameters = [.. method.GetParameters().Select(static parameter => new Parameter(parameter))];
        _result = (method as MethodInfo)?.ReturnType ?? typeof(void);
    }

    public MethodBase Method { get; }

    public static ScriptMethod Of(MethodBase method)
    {
        if (!s_known.TryGetValue(method, out ScriptMethod? known))
        {
            s_known[method] = known = new ScriptMethod(method);
        }
        return known;
    }

    /// <summary>What a script gets for the arguments of a call.</summary>
    public object?[] ToScript(object?[] arguments) => [.. arguments.Where((_, i) => !_parameters[i].IsOut)];

    /// <summary>Takes a script's answer: writes ref and out parameters and gives the result.</summary>
    public object? TakeResults(object?[] results, Span<object?> arguments)
    {
        int next = 0;
        object? result = _result == typeof(void) ? null : ScriptValue.To(Next(), _result);
        for (int i = 0; i < _parameters.Length; i++)
        {
            // A ref parameter that the script says nothing about stays as it was.
            if (_parameters[i].IsOut || (_parameters[i].ComesBack && next < results.Length))
            {
                arguments[i] = ScriptValue.To(Next(), _parameters[i].Type);
            }
        }
        return result;

        object? Next() => next < results.Length ? results[next++] : null;
    }

    /// <summary>What a script gets back from a call that it made.</summary>
    public object?[] ToResults(object? result, object?[] arguments)
    {
        IEnumerable<object?> back = arguments.Where((_, i) => _parameters[i].ComesBack);
        return _result == typeof(void) ? [.. back] : [result, .. back];
    }

    /// <summary>The method with its type arguments: those that the script names first, else those that follow from the arguments. Null when they are unknown.</summary>
    public ScriptMethod? Close(ref ReadOnlySpan<object?> given)
    {
        if (!Method.IsGenericMethodDefinition)
        {
            return this;
        }
        Type[] types = Method.GetGenericArguments();
        bool areNamed = given.Length >= types.Length;
        for (int i = 0; i < types.Length && areNamed; i++)
        {
            areNamed = given[i] is Type;
        }
        for (int i = 0; i < types.Length; i++)
        {
            int place = areNamed ? i : Array.FindIndex(_parameters, parameter => parameter.Type == types[i]);
            object? value = place >= 0 && place < given.Length ? given[place] : null;
            if (value is null)
            {
                return null;
            }
            types[i] = areNamed ? (Type)value : value.GetType();
        }
        given = areNamed ? given[types.Length..] : given;
        try
        {
            return Of(((MethodInfo)Method).MakeGenericMethod(types));
        }
        catch (ArgumentException)
        {
            // The method does not take such types.
            return null;
        }
    }

    /// <summary>The arguments for a call that a script makes, or null when they do not fit.</summary>
    /// <param name="distance">How far they are from what the method declares.</param>
    public object?[]? Fit(ReadOnlySpan<object?> given, out int distance)
    {
        distance = 0;
        object?[] arguments = new object?[_parameters.Length];
        for (int i = 0; i < arguments.Length; i++)
        {
            Parameter parameter = _parameters[i];
            if (parameter.IsOut)
            {
                continue;
            }
            if (parameter.Rest is { } element && !(given.Length == 1 && parameter.Type.IsInstanceOfType(given[0])))
            {
                arguments[i] = FitRest(given, element);
                if (arguments[i] is null)
                {
                    return null;
                }
                given = default;
                distance += 10;
            }
            else if (!given.IsEmpty)
            {
                if (!ScriptValue.TryRead(given[0], parameter.Type, out arguments[i], out int step))
                {
                    return null;
                }
                given = given[1..];
                distance += step;
            }
            else if (parameter.HasDefault)
            {
                arguments[i] = parameter.Default;
                distance++;
            }
            else
            {
                return null;
            }
        }
        return given.IsEmpty ? arguments : null;
    }

    public override string ToString() => $"({string.Join(", ", _parameters.Where(static parameter => !parameter.IsOut).Select(static parameter => parameter.Type.Name))})";

    private static Array? FitRest(ReadOnlySpan<object?> given, Type element)
    {
        Array rest = Array.CreateInstance(element, given.Length);
        for (int i = 0; i < given.Length; i++)
        {
            if (!ScriptValue.TryRead(given[i], element, out object? item, out _))
            {
                return null;
            }
            rest.SetValue(item, i);
        }
        return rest;
    }

    private sealed class Parameter(ParameterInfo info)
    {
        public readonly Type Type = info.ParameterType.IsByRef ? info.ParameterType.GetElementType()! : info.ParameterType;
        public readonly bool IsOut = info.IsOut && info.ParameterType.IsByRef;
        public readonly bool ComesBack = info.ParameterType.IsByRef && !info.IsIn;
        public readonly bool HasDefault = info.HasDefaultValue;
        public readonly object? Default = info.HasDefaultValue ? info.DefaultValue : null;

        /// <summary>The kind of the further arguments that a "params" array takes.</summary>
        public readonly Type? Rest = info.IsDefined(typeof(ParamArrayAttribute)) ? info.ParameterType.GetElementType() : null;
    }
}
