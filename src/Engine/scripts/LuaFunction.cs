using System.Linq.Expressions;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>A function of a script.</summary>
public sealed class LuaFunction : LuaReference
{
    // Compiling takes longer than everything else about a new listener, so it is done once for each type.
    private static readonly Dictionary<Type, Func<LuaFunction, Delegate>> s_makers = [];

    private readonly Dictionary<Type, Delegate> _delegates = [];

    internal LuaFunction(LuaMachine machine, int id, nint address) : base(machine, id, address)
    {
    }

    /// <summary>Calls the function and gives all its results.</summary>
    /// <exception cref="ScriptException">The script fails.</exception>
    public object?[] Call(params ReadOnlySpan<object?> arguments) => Machine.Call(this, arguments);

    /// <summary>Calls the function where a method is expected: gives the method's result, and writes its ref and out parameters.</summary>
    /// <param name="given">What the function gets.</param>
    /// <param name="arguments">Those of the method.</param>
    /// <exception cref="ScriptException">The script fails, or what it returns is of another kind.</exception>
    internal object? Answer(ScriptMethod method, object?[] given, Span<object?> arguments)
    {
        object?[] results = Call(given);
        try
        {
            return method.TakeResults(results, arguments);
        }
        catch (InvalidCastException fault)
        {
            throw new ScriptException($"{Machine.PlaceOf(this)}the function that begins here returns the wrong kind of value: {fault.Message}", fault);
        }
    }

    /// <summary>The function as a delegate; the same one each time, so that it can be taken off an event again.</summary>
    internal Delegate As(Type type)
    {
        if (!_delegates.TryGetValue(type, out Delegate? made))
        {
            if (!s_makers.TryGetValue(type, out Func<LuaFunction, Delegate>? make))
            {
                s_makers[type] = make = NewMaker(type);
            }
            _delegates[type] = made = make(this);
        }
        return made;
    }

    // function => (a, ref b) => { frame = [a, b]; result = function.Answer(method, frame); b = frame[1]; return result; }
    private static Func<LuaFunction, Delegate> NewMaker(Type type)
    {
        ParameterExpression function = Expression.Parameter(typeof(LuaFunction));
        MethodInfo invoke = type.GetMethod("Invoke")!;
        ParameterExpression[] parameters = [.. invoke.GetParameters().Select(static parameter => Expression.Parameter(parameter.ParameterType))];
        ParameterExpression frame = Expression.Variable(typeof(object?[]));
        ParameterExpression result = Expression.Variable(typeof(object));
        List<Expression> steps =
        [
            Expression.Assign(frame, Expression.NewArrayInit(typeof(object), parameters.Select(static parameter => Expression.Convert(parameter, typeof(object))))),
            Expression.Assign(result, Expression.Call(function, nameof(Answer), null, Expression.Constant(ScriptMethod.Of(invoke)), frame)),
        ];
        for (int i = 0; i < parameters.Length; i++)
        {
            if (parameters[i].IsByRef)
            {
                steps.Add(Expression.Assign(parameters[i], Expression.Convert(Expression.ArrayIndex(frame, Expression.Constant(i)), parameters[i].Type)));
            }
        }
        steps.Add(invoke.ReturnType == typeof(void) ? Expression.Empty() : Expression.Convert(result, invoke.ReturnType));
        return Expression.Lambda<Func<LuaFunction, Delegate>>(Expression.Lambda(type, Expression.Block([frame, result], steps), parameters), function).Compile();
    }

    private object? Answer(ScriptMethod method, object?[] frame) => Answer(method, method.ToScript(frame), frame);
}
