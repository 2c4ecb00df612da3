using Velmora.Engine;

namespace Velmora.Content.Bundles;

/// <summary>Finds out which bundles must be open before one of them is used.</summary>
internal static class BundleNeeds
{
    /// <summary>For each bundle all others that its assets need, through others as well, in alphabetical order.</summary>
    public static Dictionary<string, SortedSet<string>> Find(string packagedFolder, IReadOnlyDictionary<string, IReadOnlyList<string>> plan)
    {
        Dictionary<string, string> bundleOf = plan.SelectMany(bundle => bundle.Value.Select(file => (Key: AssetStore.KeyOf(file), bundle.Key)))
            .ToDictionary(file => file.Item1, file => file.Item2);
        Dictionary<string, SortedSet<string>> needs = plan.Keys.ToDictionary(name => name, _ => new SortedSet<string>(StringComparer.Ordinal));

        using HeadlessHost host = new();
        SortedSet<string> current = [];
        Resources.Named += key =>
        {
            if (bundleOf.TryGetValue(key, out string? bundle))
            {
                current.Add(bundle);
            }
        };
        foreach ((string key, string bundle) in bundleOf)
        {
            // Each asset is loaded as if it were the first, so that it names all that it needs.
            Resources.Folder = packagedFolder;
            current = needs[bundle];
            WholeAsset.Load(key);
        }

        foreach (string middle in plan.Keys)
        {
            foreach (SortedSet<string> others in needs.Values.Where(others => others.Contains(middle)))
            {
                others.UnionWith(needs[middle]);
            }
        }
        foreach ((string name, SortedSet<string> others) in needs)
        {
            others.Remove(name);
        }
        return needs;
    }
}
