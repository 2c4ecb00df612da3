namespace GameLogic.Data;

/// <summary>Says of which asset a table class is made, and whether it stays for good once the game has begun.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SerializerTypeAttribute(Type type, string fileName, bool isResident = false) : System.Attribute
{
    public Type type { get; } = type;

    public string fileName { get; } = fileName;

    public bool isResident { get; } = isResident;
}
