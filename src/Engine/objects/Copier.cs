/*
 * Deep-copies a scene object and everything below it by reflection, in two passes that share the
 * map _twins. CopyTree builds the new objects and components and pairs each original with its
 * twin; CopyComponents then walks both trees side by side, by equal index, and fills in the
 * fields. The pairing must be complete before any field is copied: Twin returns an engine object
 * without a pair as it is, so a reference into the tree would lead back to the template. FindKind
 * decides from a field's declared type whether and how it is copied.
 */
using System.Collections;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Keep this field as the constructor made it when a template is copied.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>
/// Copies a tree of objects with the values that its template gave them: numbers, texts, curves, engine objects,
/// objects of [Serializable] classes, and structures, lists and arrays of these. What points into the tree points
/// into the copy. Whatever else a component holds stays as its constructor made it.
/// </summary>
internal sealed class Copier
{
    private static readonly Dictionary<Type, (FieldInfo Field, Kind Kind)[]> s_fields = [];
    private static readonly Dictionary<Type, Kind> s_kinds = [];

    private const BindingFlags AnyMember = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Dictionary<object, object> _twins = new(ReferenceEqualityComparer.Instance);

    public static SceneObject Copy(SceneObject original)
    {
        Copier copier = new();
        SceneObject copy = copier.CopyTree(original);
        copier.CopyComponents(original, copy);
        return copy;
    }

    /// <summary>Whether objects of this class belong to the component that holds them: templates can write them, and copies get their own.</summary>
    public static bool IsPart(Type type) => type.IsDefined(typeof(SerializableAttribute), inherit: false) && type.Assembly != typeof(object).Assembly;

    private SceneObject CopyTree(SceneObject original)
    {
        SceneObject copy = new(original.Name, scene: null, original.Transform is RectTransform) { Tag = original.Tag, Layer = original.Layer };
        copy.SetActive(original.ActiveSelf);
        copy.Transform.CopyPlace(original.Transform);
        (copy.Transform as RectTransform)?.CopyRect(original.RectTransform);
        _twins.Add(original, copy);
        _twins.Add(original.Transform, copy.Transform);
        // Starts at 1 because the transform came with the new object and is paired above; Add
        // would throw on a second pairing.
        for (int i = 1; i < original.Components.Count; i++)
        {
            Component component = original.Components[i], twin = copy.Attach(component.GetType());
            twin.Enabled = component.Enabled;
            _twins.Add(component, twin);
        }
        for (int i = 0; i < original.Transform.ChildCount; i++)
        {
            copy.Transform.Adopt(CopyTree(original.Transform.GetChild(i).SceneObject).Transform);
        }
        return copy;
    }

    private void CopyComponents(SceneObject original, SceneObject copy)
    {
        for (int i = 1; i < original.Components.Count; i++)
        {
            CopyFields(original.Components[i], copy.Components[i]);
            // This component's fields are set by now, but those of later components and of the
            // children are not, so OnCopied cannot count on them.
            copy.Components[i].TellCopied(original.Components[i]);
        }
        for (int i = 0; i < original.Transform.ChildCount; i++)
        {
            CopyComponents(original.Transform.GetChild(i).SceneObject, copy.Transform.GetChild(i).SceneObject);
        }
    }

    private void CopyFields(object from, object to)
    {
        foreach ((FieldInfo field, Kind kind) in FieldsOf(from.GetType()))
        {
            object? value = field.GetValue(from);
            field.SetValue(to, kind == Kind.Linked ? Twin(value) : value);
        }
    }

    private object? Twin(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            case EngineObject:
                // What lies outside the tree, such as an asset, has no twin and is shared with the
                // template.
                return _twins.GetValueOrDefault(value, value);
            // Must come before IList, which arrays implement too, though they refuse Add. Arrays
            // and lists are not kept in _twins, so two fields with the same list get two lists.
            case Array array:
                Array newArray = (Array)array.Clone();
                for (int i = 0; i < newArray.Length; i++)
                {
                    newArray.SetValue(Twin(newArray.GetValue(i)), i);
                }
                return newArray;
            case IList list:
                IList newList = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (object? item in list)
                {
                    newList.Add(Twin(item));
                }
                return newList;
            case ValueType or string or Curve:
                // The boxed structure is a copy already; only what it refers to is left to copy.
                if (KindOf(value.GetType()) == Kind.Linked)
                {
                    CopyFields(value, value);
                }
                return value;
            default:
                if (!_twins.TryGetValue(value, out object? part))
                {
                    // Recorded before its fields are copied, so that a circle ends: from A to B
                    // and back to A, the second visit finds the twin.
                    _twins[value] = part = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
                    CopyFields(value, part);
                }
                return part;
        }
    }

    private static (FieldInfo, Kind)[] FieldsOf(Type type)
    {
        if (!s_fields.TryGetValue(type, out (FieldInfo, Kind)[]? fields))
        {
            List<(FieldInfo, Kind)> found = [];
            // Goes up class by class, since reflection does not list private fields of base
            // classes. Stopping at Component keeps its own state, such as _isOn and SceneObject,
            // out of the copy.
            for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
            {
                foreach (FieldInfo field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                {
                    if (KindOf(field.FieldType) is not Kind.Own and Kind kind && !IsMarked(field))
                    {
                        found.Add((field, kind));
                    }
                }
            }
            s_fields[type] = fields = [.. found];
        }
        return fields;
    }

    /// <summary>
    /// An attribute on an automatic property is not on the field behind it, so the property is
    /// looked up by name: "&lt;Speed&gt;k__BackingField" gives "Speed".
    /// </summary>
    private static bool IsMarked(FieldInfo field) =>
        field.IsDefined(typeof(NotCopiedAttribute))
        || (field.Name[0] == '<' && field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], AnyMember)?.IsDefined(typeof(NotCopiedAttribute)) == true);

    private static Kind KindOf(Type type)
    {
        if (!s_kinds.TryGetValue(type, out Kind kind))
        {
            s_kinds[type] = kind = FindKind(type);
        }
        return kind;
    }

    private static Kind FindKind(Type type)
    {
        // Primitives must be caught before the branch for structures: int itself has a field of
        // type int and would recurse without end.
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Curve))
        {
            return Kind.Plain;
        }
        if (type.IsArray || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)))
        {
            // List<int> is Linked although its elements are Plain, so the copy gets its own list;
            // List<Action> is Own and is left alone.
            return KindOf(type.GetElementType() ?? type.GetGenericArguments()[0]) == Kind.Own ? Kind.Own : Kind.Linked;
        }
        if (type.IsValueType)
        {
            IEnumerable<Kind> fields = type.GetFields(AnyMember).Select(field => KindOf(field.FieldType));
            // The strongest field decides: int beside List<int> gives Linked, int beside Action
            // gives Own. Plain is appended because Max throws when a structure has no fields.
            return fields.Append(Kind.Plain).Max();
        }
        // Ignores the fields of a class, so classes that refer to each other cause no endless
        // recursion. A part needs a parameterless constructor because Twin creates it with one.
        return typeof(EngineObject).IsAssignableFrom(type) || (IsPart(type) && type.GetConstructor(AnyMember, Type.EmptyTypes) is not null) ? Kind.Linked : Kind.Own;
    }

    /// <summary>What copying does with a value: takes it over, follows what it refers to, or leaves the copy its own. In order of strength.</summary>
    private enum Kind
    {
        Plain,
        Linked,
        Own,
    }
}
