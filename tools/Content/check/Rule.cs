namespace Velmora.Content.Check;

/// <summary>Something that holds for good content. Every such class of this program takes part in the check.</summary>
public abstract class Rule
{
    /// <summary>
    /// Looks at the built content, in a game without a window, and reports what is wrong with it.
    /// All that the engine's log says meanwhile counts as well.
    /// </summary>
    public abstract void Check(Findings findings);
}
