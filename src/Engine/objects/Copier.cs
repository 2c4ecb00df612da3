using System.Collections;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Keep this field as the constructor made it when a template is copied.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>
/// Copies a tree of objects with the values that its template gave them. Numbers, texts, structures and references
/// to engine objects are taken over, lists and arrays of them are copied, references inside the tree point into the copy.
/// Any other object is shared where the field or property can be set from outside, else left as the constructor made it.
/// </summary>
internal static class Copier
{
    private static readonly Dictionary<Type, FieldInfo[]> s_fields = [];

    public static SceneObject Copy(SceneObject original)
    {
        Dictionary<EngineObject, EngineObject> twins = new(ReferenceEqualityComparer.Instance);
        SceneObject copy = CopyTree(original, twins);
        foreach ((EngineObject from, EngineObject to) in twins)
        {
            if (from is Component component and not Transform)
            {
                CopyFields(component, (Component)to, twins);
                ((Component)to).TellCopied(component);
            }
        }
        return copy;
    }

    private static SceneObject CopyTree(SceneObject original, Dictionary<EngineObject, EngineObject> twins)
    {
        SceneObject copy = new(original.Name, scene: null, original.Transform is RectTransform) { Tag = original.Tag, Layer = original.Layer };
        copy.SetActive(original.ActiveSelf);
        twins.Add(original, copy);
        twins.Add(original.Transform, copy.Transform);
        copy.Transform.CopyPlace(original.Transform);
        (copy.Transform as RectTransform)?.CopyRect(original.RectTransform);
        foreach (Component component in original.Components)
        {
            if (component is not Transform)
            {
                Component twin = copy.Attach(component.GetType());
                twin.Enabled = component.Enabled;
                twins.Add(component, twin);
            }
        }
        for (int i = 0; i < original.Transform.ChildCount; i++)
        {
            copy.Transform.AdoptCopy(CopyTree(original.Transform.GetChild(i).SceneObject, twins).Transform);
        }
        return copy;
    }

    private static void CopyFields(Component from, Component to, Dictionary<EngineObject, EngineObject> twins)
    {
        foreach (FieldInfo field in FieldsOf(from.GetType()))
        {
            field.SetValue(to, Twin(field.GetValue(from), twins));
        }
    }

    private static object? Twin(object? value, Dictionary<EngineObject, EngineObject> twins)
    {
        switch (value)
        {
            case EngineObject target:
                return twins.GetValueOrDefault(target, target);
            case Array { Rank: 1 } array:
                Array newArray = (Array)array.Clone();
                if (!array.GetType().GetElementType()!.IsValueType)
                {
                    for (int i = 0; i < newArray.Length; i++)
                    {
                        newArray.SetValue(Twin(newArray.GetValue(i), twins), i);
                    }
                }
                return newArray;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                IList newList = (IList)Activator.CreateInstance(type)!;
                foreach (object? item in list)
                {
                    newList.Add(Twin(item, twins));
                }
                return newList;
            default:
                return value;
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (!s_fields.TryGetValue(type, out FieldInfo[]? fields))
        {
            List<FieldInfo> found = [];
            for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
            {
                found.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(IsCopied));
            }
            s_fields[type] = fields = [.. found];
        }
        return fields;
    }

    private static bool IsCopied(FieldInfo field)
    {
        PropertyInfo? property = field.Name.StartsWith('<')
            ? field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            : null;
        if (field.IsDefined(typeof(NotCopiedAttribute)) || property?.IsDefined(typeof(NotCopiedAttribute)) == true || typeof(Delegate).IsAssignableFrom(field.FieldType))
        {
            return false;
        }
        return IsPlain(field.FieldType) || field.IsPublic || property?.SetMethod?.IsPublic == true;
    }

    private static bool IsPlain(Type type) =>
        type.IsValueType || type == typeof(string) || typeof(EngineObject).IsAssignableFrom(type)
        || (type.IsArray && IsPlain(type.GetElementType()!))
        || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) && IsPlain(type.GetGenericArguments()[0]));
}
