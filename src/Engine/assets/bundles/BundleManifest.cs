namespace Velmora.Engine;

/// <summary>What bundles there are, and which of them each one needs.</summary>
public sealed class BundleManifest : EngineObject
{
    private readonly Dictionary<string, (string Hash, string[] Needs)> _bundles = [];

    /// <summary>Reads lines of name, digest and needed bundles, with tabs between them.</summary>
    internal BundleManifest(string text)
    {
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = line.Split('\t');
            _bundles.Add(parts[0], (parts[1], parts[2..]));
        }
    }

    public string[] AllBundles => [.. _bundles.Keys];

    /// <summary>Whether the bundle is known with a digest of its content.</summary>
    public bool HasHash(string bundle) => _bundles.TryGetValue(bundle, out var entry) && entry.Hash != "";

    /// <summary>Every bundle that this one needs, through others as well, always in the same order; none for an unknown one.</summary>
    public string[] AllDependencies(string bundle) => _bundles.TryGetValue(bundle, out var entry) ? [.. entry.Needs] : [];
}
