using System.Reflection;
using System.Runtime.Serialization;

// Obsolete is the runtime's own serializer, which made objects of whatever class a file named. Ours does not.
#pragma warning disable SYSLIB0050

namespace Velmora.BasicLib.Utils;

/// <summary>What makes up an object in a save file: the values that it names itself, or else its fields.</summary>
internal static class SavedObject
{
    public static FieldInfo[] Fields(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    /// <summary>An empty bag of named values, for an object of the type to be read from.</summary>
    public static SerializationInfo Bag(Type type) => new(type, new FormatterConverter());

    /// <summary>The values that the object names.</summary>
    public static SerializationInfo Values(ISerializable value)
    {
        SerializationInfo bag = Bag(value.GetType());
        value.GetObjectData(bag, default);
        return bag;
    }
}
