using System.Collections;
using System.Reflection;
using Velmora.Engine;

namespace Velmora;

/// <summary>
/// Counts by their classes all objects of the game that anybody can still reach: scene objects, pooled ones, timers, those who
/// listen to events, and whatever else somebody has forgotten to let go.
/// </summary>
internal sealed class Census
{
    private const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, FieldInfo[]> s_fields = [];

    // Who holds each object: a class, for static fields, or another object.
    private readonly Dictionary<object, object> _holders = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> _waiting = new();
    private readonly Dictionary<Type, (int Count, object Last)> _found = [];

    /// <summary>How many objects of each class there are, and who holds one of them.</summary>
    public static Dictionary<Type, (int Count, string Path)> Take()
    {
        Census census = new();
        foreach (Type type in UsedClasses().Where(static type => type != typeof(Census)))
        {
            foreach (FieldInfo field in type.GetFields(All | BindingFlags.Static).Where(static field => HoldsObjects(field.FieldType)))
            {
                census.Add(field.GetValue(null), type);
            }
        }
        while (census._waiting.TryPop(out object? next))
        {
            census.Visit(next);
        }
        // The objects themselves must not outlive their game in here.
        return census._found.ToDictionary(static entry => entry.Key, entry => (entry.Value.Count, census.PathTo(entry.Value.Last)));
    }

    /// <summary>The classes of which there are at least so many more than before.</summary>
    public static string[] Growth(Dictionary<Type, (int Count, string Path)> before, Dictionary<Type, (int Count, string Path)> after, int least) =>
    [
        .. from entry in after
           let more = entry.Value.Count - before.GetValueOrDefault(entry.Key).Count
           where more >= least
           orderby more descending
           select $"{more} {entry.Value.Path}"
    ];

    /// <summary>Every class tells when its static fields are set up, each form of a generic one for itself.</summary>
    private static IEnumerable<Type> UsedClasses()
    {
        IEnumerable classes = (IEnumerable)typeof(StaticState).GetField("s_classes", All | BindingFlags.Static)!.GetValue(null)!;
        return classes.Cast<(Action? Clear, Action?)>().Where(static entry => entry.Clear is not null).Select(static entry => entry.Clear!.Method.DeclaringType!).Distinct().ToArray();
    }

    private void Visit(object next)
    {
        Type type = next.GetType();
        if (next is Delegate function)
        {
            foreach (Delegate one in function.GetInvocationList())
            {
                Add(one.Target, next);
            }
        }
        else if (next is Array array)
        {
            if (HoldsObjects(type.GetElementType()!))
            {
                foreach (object? item in array)
                {
                    Add(item, next);
                }
            }
        }
        else
        {
            foreach (FieldInfo field in FieldsOf(type))
            {
                Add(field.GetValue(next), next);
            }
        }
    }

    private string PathTo(object found)
    {
        string path = found.GetType().ToString();
        while (_holders.TryGetValue(found, out object? holder))
        {
            found = holder;
            path += " < " + (found as Type ?? found.GetType());
        }
        return path;
    }

    private void Add(object? found, object holder)
    {
        if (found is null or string or MemberInfo or Assembly or Module or Thread || !_holders.TryAdd(found, holder))
        {
            return;
        }
        _waiting.Push(found);
        if (found is not ValueType)
        {
            _found[found.GetType()] = (_found.GetValueOrDefault(found.GetType()).Count + 1, found);
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (!s_fields.TryGetValue(type, out FieldInfo[]? fields))
        {
            List<FieldInfo> found = [];
            for (Type? part = type; part is not null; part = part.BaseType)
            {
                found.AddRange(part.GetFields(All | BindingFlags.Instance).Where(static field => HoldsObjects(field.FieldType)));
            }
            s_fields.Add(type, fields = [.. found]);
        }
        return fields;
    }

    private static bool HoldsObjects(Type type) =>
        type != typeof(string) && !type.IsPointer && !type.IsByRefLike && !type.IsPrimitive && !type.IsEnum && !type.IsFunctionPointer
        && (!type.IsValueType || type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Any(field => field.FieldType != type && HoldsObjects(field.FieldType)));
}
