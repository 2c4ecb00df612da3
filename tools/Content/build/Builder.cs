namespace Velmora.Content;

/// <summary>
/// Makes one kind of source into packaged files. Every such class of this program takes part in the build.
/// Its work is done again when a source or the code in its own folder has changed.
/// </summary>
public abstract class Builder
{
    /// <summary>
    /// The key of the asset that the source is for, or null when this builder does not take it. Sources with one key are built together.
    /// </summary>
    /// <param name="source">Path below content/, with "/" between folders.</param>
    public abstract string? KeyOf(string source);

    public abstract void Build(Work work);
}
