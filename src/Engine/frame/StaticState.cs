namespace Velmora.Engine;

/// <summary>
/// Gives every class its static fields as they were before the game began. Classes report themselves when their
/// static set-up has run; the calls that do so are woven in after compilation.
/// </summary>
public static class StaticState
{
    private static readonly Lock s_lock = new();
    private static readonly List<Action> s_setUps = [];

    /// <summary>Called at the end of a class's static set-up with the method that runs it again.</summary>
    public static void Report(Action setUpAgain)
    {
        lock (s_lock)
        {
            s_setUps.Add(setUpAgain);
        }
    }

    /// <summary>Runs the static set-up of every class used so far again, in the order in which it first ended.</summary>
    public static void Refresh()
    {
        // A class whose set-up needs another one ended after it, so the order of ends respects every need.
        Action[] setUps;
        lock (s_lock)
        {
            setUps = [.. s_setUps];
        }
        foreach (Action setUpAgain in setUps)
        {
            setUpAgain();
        }
    }
}
