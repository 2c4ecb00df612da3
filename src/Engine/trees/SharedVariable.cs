using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A value that several tasks of a tree, and code outside, read and write. Tasks bound to the same variable of the tree
/// hold the same object. A field that the tree's file gives a plain value, or none, has a variable of its own.
/// </summary>
public abstract class SharedVariable
{
    /// <summary>The name of the tree's variable; empty for one that belongs to a single field.</summary>
    public string Name { get; internal set; } = "";

    public bool IsBound => Name != "";

    internal abstract Type ValueType { get; }

    internal abstract void Set(object? value);
}

/// <summary>Base of the variables of one type. Other kinds derive from it, mostly with a conversion from their value.</summary>
public abstract class SharedVariable<T> : SharedVariable
{
    public T? Value { get; set; }

    internal override Type ValueType => typeof(T);

    internal override void Set(object? value) => Value = (T?)value;
}

public sealed class SharedFloat : SharedVariable<float>
{
    public static implicit operator SharedFloat(float value) => new() { Value = value };
}

public sealed class SharedInt : SharedVariable<int>
{
    public static implicit operator SharedInt(int value) => new() { Value = value };
}

public sealed class SharedBool : SharedVariable<bool>
{
    public static implicit operator SharedBool(bool value) => new() { Value = value };
}

public sealed class SharedString : SharedVariable<string>
{
    public SharedString() => Value = "";

    public static implicit operator SharedString(string value) => new() { Value = value };
}

public sealed class SharedVector3 : SharedVariable<Vector3>
{
    public static implicit operator SharedVector3(Vector3 value) => new() { Value = value };
}

public sealed class SharedSceneObject : SharedVariable<SceneObject>
{
    public static implicit operator SharedSceneObject(SceneObject? value) => new() { Value = value };
}
