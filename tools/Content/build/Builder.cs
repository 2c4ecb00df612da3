namespace Velmora.Content;

/// <summary>
/// Makes one kind of source into packaged files. Every such class of this program takes part in the build.
/// Its work is done again when a source, the code in its own folder or the <see cref="Format"/> has changed.
/// </summary>
public abstract class Builder
{
    /// <summary>The file below src/Engine/ that says how the results are written and read, if it is the engine's own way.</summary>
    public virtual string? Format => null;

    /// <summary>
    /// The key of the asset that the source is for, or null when this builder does not take it. Sources with one key are built together.
    /// </summary>
    /// <param name="source">Path below content/, with "/" between folders.</param>
    public abstract string? KeyOf(string source);

    public abstract void Build(Work work);
}
