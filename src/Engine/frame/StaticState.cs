namespace Velmora.Engine;

/// <summary>
/// Leaves the static fields of a class alone when a new host asks for fresh ones: the class starts a thread or a
/// device, or loads a native library, which a process does only once.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Interface)]
public sealed class SetUpOnceAttribute : Attribute;

/// <summary>
/// Gives every class its static fields as they were before the game began. Classes report themselves when their
/// static set-up has run; the calls that do so are woven in after compilation.
/// </summary>
[SetUpOnce]
public static class StaticState
{
    private static readonly Lock s_lock = new();
    private static readonly List<(Action? Clear, Action? SetUp)> s_classes = [];

    /// <summary>Called at the end of a class's static set-up.</summary>
    /// <param name="clear">Gives the static fields their default values.</param>
    /// <param name="setUp">Runs the field initialisers and the static constructor again.</param>
    public static void Report(Action? clear, Action? setUp)
    {
        lock (s_lock)
        {
            s_classes.Add((clear, setUp));
        }
    }

    /// <summary>Empties the static fields of every class used so far and runs their static set-up again, in the order in which it first ended.</summary>
    internal static void Refresh()
    {
        (Action? Clear, Action? SetUp)[] classes;
        lock (s_lock)
        {
            classes = [.. s_classes];
        }
        foreach ((Action? clear, _) in classes)
        {
            clear?.Invoke();
        }
        // A class whose set-up uses another class ends after it, so this order puts dependencies first.
        foreach ((_, Action? setUp) in classes)
        {
            try
            {
                setUp?.Invoke();
            }
            catch (Exception failure)
            {
                throw new InvalidOperationException(
                    $"The static fields of {setUp!.Method.DeclaringType} cannot be set up before the game runs; make what they need when it is first asked for.", failure);
            }
        }
    }
}
