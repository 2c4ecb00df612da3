using Velmora.Content.Texts;

namespace Velmora.Content;

public static class Builders
{
    /// <summary>One of every class of builders that this program has. <see cref="Plain"/> takes what all others leave.</summary>
    public static IReadOnlyList<Builder> All { get; } =
    [
        .. typeof(Builder).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Builder)) && !type.IsAbstract)
            .Select(type => (Builder)Activator.CreateInstance(type)!)
            .OrderBy(builder => builder is Plain),
    ];
}
