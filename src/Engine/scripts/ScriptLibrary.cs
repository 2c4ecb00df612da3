using System.Collections;

namespace Velmora.Engine;

/// <summary>What scripts can call in C#, by number. Number 0 tells the numbers of the others by their names.</summary>
internal sealed class ScriptLibrary
{
    private readonly List<Func<object?[], object?[]>> _functions = [];
    private readonly Hotfix _hotfix = new();

    /// <param name="load">Gives the text of the script that another one requires.</param>
    public ScriptLibrary(Func<string, string?> load)
    {
        Dictionary<string, Func<object?[], object?[]>> named = new()
        {
            ["find"] = of => ScriptClass.Of(of[0]!).FindMethods((string)of[1]!) is { } methods ? [Add(given => methods.Call(given))] : [],
            ["get"] = static of => [Get(of[0]!, of[1])],
            ["set"] = static of => Set(of[0]!, of[1], of[2]),
            ["call"] = static of => Call(of[0]!, of.AsSpan(1)),
            ["operate"] = static of => Operate((string)of[0]!, of[1], of[2]),
            ["equals"] = static of => [Equals(of[0], of[1])],
            ["text"] = static of => [of[0]!.ToString()],
            ["length"] = static of => [of[0] is ICollection items ? items.Count : Get(of[0]!, "Count")],
            ["walk"] = static of => [Walk(of[0]!)],
            ["step"] = static of => of[0] is IEnumerator<object?[]> steps && steps.MoveNext() ? steps.Current : [],
            ["lookup"] = static of => [ScriptClass.Find((string)of[0]!) ?? (object)ScriptClass.IsNamespace((string)of[0]!)],
            ["source"] = of => [load((string)of[0]!)],
            ["log"] = static of => Print((string)of[0]!),
            ["replace"] = of => Replace(of[0], (string)of[1]!, (LuaFunction?)of[2]),
        };
        Add(of => [Add(named[(string)of[0]!])]);
    }

    public object?[] Call(int number, object?[] arguments) => _functions[number](arguments);

    /// <summary>Gives every method back its own body.</summary>
    public void RemovePatches() => _hotfix.RemoveAll();

    private int Add(Func<object?[], object?[]> function)
    {
        _functions.Add(function);
        return _functions.Count - 1;
    }

    private static object? Get(object target, object? key) => (target, key) switch
    {
        (Type type, string name) => ScriptClass.Of(type).Get(null, name),
        (_, string name) => ScriptClass.Of(target).Get(target, name),
        (Array items, int index) => items.GetValue(index),
        _ => Indexer(target, "get_Item").Call([target, key])[0],
    };

    private static object?[] Set(object target, object? key, object? value)
    {
        switch (target, key)
        {
            case (Type type, string name):
                ScriptClass.Of(type).Set(null, name, value);
                break;
            case (_, string name):
                ScriptClass.Of(target).Set(target, name, value);
                break;
            case (Array items, int index):
                items.SetValue(ScriptValue.To(value, items.GetType().GetElementType()!), index);
                break;
            default:
                Indexer(target, "set_Item").Call([target, key, value]);
                break;
        }
        return [];
    }

    private static ScriptMethods Indexer(object target, string name) =>
        ScriptClass.Of(target).FindMethods(name) ?? throw new MissingMemberException($"{ScriptValue.Describe(target)} has no places in brackets");

    // A class makes an object, a generic class takes its type arguments first, a delegate is called.
    private static object?[] Call(object target, ReadOnlySpan<object?> given)
    {
        switch (target)
        {
            case Type { IsGenericTypeDefinition: true } definition:
                return [definition.MakeGenericType([.. given.ToArray().Cast<Type>()])];
            case Type type:
                return [ScriptClass.Of(type).Construct(given)];
            case Delegate function:
                return new ScriptMethods(function.GetType(), "Invoke", [function.GetType().GetMethod("Invoke")!]).Call([function, .. given]);
            default:
                throw new ArgumentException($"{ScriptValue.Describe(target)} cannot be called");
        }
    }

    private static object?[] Operate(string name, object? a, object? b)
    {
        ReadOnlySpan<object?> given = name == "op_UnaryNegation" ? [a] : [a, b];
        foreach (object? side in given)
        {
            if (side is not null && ScriptClass.Of(side.GetType()).FindMethods(name) is { } operation)
            {
                return operation.Call(given);
            }
        }
        throw new ArgumentException($"{ScriptValue.Describe(a)} and {ScriptValue.Describe(b)} cannot be joined by {name}");
    }

    private static IEnumerator<object?[]> Walk(object items)
    {
        if (items is IDictionary pairs)
        {
            foreach (DictionaryEntry pair in pairs)
            {
                yield return [pair.Key, pair.Value];
            }
            yield break;
        }
        int index = 0;
        foreach (object? item in items as IEnumerable ?? throw new ArgumentException($"{ScriptValue.Describe(items)} has no items"))
        {
            yield return [index++, item];
        }
    }

    private static object?[] Print(string text)
    {
        Log.Info(text);
        return [];
    }

    private object?[] Replace(object? target, string name, LuaFunction? function)
    {
        Type type = target as Type ?? ScriptClass.Find(target as string ?? "") ?? throw new TypeLoadException($"there is no class {target}");
        Func<object?[], object?[]> body = _hotfix.Replace(type, name, function);
        return function is null ? [] : [Add(body)];
    }
}
