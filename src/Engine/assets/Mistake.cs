namespace Velmora.Engine;

/// <summary>A line of a content file, to be named when something there is wrong.</summary>
public readonly record struct ContentPlace(string File, int Line)
{
    /// <summary>Tells the log, and whoever collects mistakes, what is wrong here.</summary>
    public void Report(string text)
    {
        Log.Error($"{File}({Line}): {text}");
        Mistake.Tell(new Mistake(this, text));
    }
}

/// <summary>Something wrong in a content file. The rest of the file is used all the same.</summary>
public readonly record struct Mistake(ContentPlace Place, string Text)
{
    public static event Action<Mistake>? Found;

    internal static void Tell(Mistake mistake) => Found?.Invoke(mistake);
}
