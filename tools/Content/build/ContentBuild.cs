using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>Brings the packaged content in line with its sources: builds what changed, removes what has no source any more.</summary>
public sealed class ContentBuild(string sourceFolder, string packagedFolder, params IEnumerable<Builder> builders)
{
    private readonly ConcurrentDictionary<string, string> _digests = new();

    /// <summary>Whether all of the content could be built; if not, the output names every mistake.</summary>
    public bool Run(TextWriter output)
    {
        long start = Stopwatch.GetTimestamp();
        using BuildRecord record = new(packagedFolder);
        List<(Builder Builder, Work Work)> all = Plan();
        List<(Builder Builder, Work Work)> changed = [.. all.AsParallel().Where(one => !IsUpToDate(one.Builder, one.Work, record))];
        string[] former = [.. record.Entries.Values.SelectMany(static entry => entry.Outputs)];
        foreach ((_, Work work) in changed)
        {
            // Should the build be killed, it is known what was there and that it does not count.
            if (record.Entries.TryGetValue(work.Key, out BuildRecord.Entry? entry))
            {
                record.Entries[work.Key] = entry with { Stamp = "" };
            }
        }
        record.Save();

        Parallel.ForEach(changed, one => Build(one.Builder, one.Work));
        foreach (string key in record.Entries.Keys.Except(all.Select(one => one.Work.Key)).ToArray())
        {
            record.Entries.Remove(key);
        }
        foreach ((Builder builder, Work work) in changed)
        {
            string stamp = work.Mistakes.IsEmpty ? Stamp(builder, work.Inputs) : "";
            record.Entries[work.Key] = new BuildRecord.Entry(stamp, work.Inputs, work.Outputs);
        }
        foreach (string file in former.Except(record.Entries.Values.SelectMany(static entry => entry.Outputs)))
        {
            File.Delete(Path.Combine(packagedFolder, file));
        }
        record.Save();
        // Several assets may read a source, and all of them find the same mistake there.
        foreach (string mistake in changed.SelectMany(static one => one.Work.Mistakes).Distinct().Order(StringComparer.Ordinal))
        {
            output.WriteLine(mistake);
        }
        if (changed.Count > 0)
        {
            output.WriteLine($"Content: {changed.Count} of {all.Count} assets built in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s.");
        }
        return changed.TrueForAll(static one => one.Work.Mistakes.IsEmpty);
    }

    /// <summary>Every asset that the sources make, with the builder that can do it.</summary>
    private List<(Builder, Work)> Plan()
    {
        // Some file systems take Gem and gem for one file, so no two keys may differ in that alone.
        Dictionary<string, List<(string Source, Builder Builder)>> byKey = new(StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.EnumerateFiles(sourceFolder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string source = Path.GetRelativePath(sourceFolder, file).Replace('\\', '/');
            if (Path.GetFileName(source)[0] != '.' && Path.GetExtension(source) != ".md" && !source.StartsWith("balance/", StringComparison.Ordinal))
            {
                Builder builder = builders.First(builder => builder.KeyOf(source) is not null);
                string key = builder.KeyOf(source)!;
                if (!byKey.TryGetValue(key, out var sources))
                {
                    byKey[key] = sources = [];
                }
                sources.Add((source, builder));
            }
        }
        return [.. byKey.Select(Join)];

        (Builder, Work) Join(KeyValuePair<string, List<(string Source, Builder Builder)>> asset)
        {
            (string first, Builder builder) = asset.Value[0];
            Work work = new(asset.Key, [.. asset.Value.Where(one => one.Builder == builder).Select(one => one.Source)], sourceFolder, packagedFolder);
            foreach ((string source, _) in asset.Value.Where(one => one.Builder != builder))
            {
                work.Report(source, 1, $"Its key '{asset.Key}' is that of {first} already.");
            }
            return (builder, work);
        }
    }

    private bool IsUpToDate(Builder builder, Work work, BuildRecord record) =>
        record.Entries.TryGetValue(work.Key, out BuildRecord.Entry? entry)
        && work.Sources.All(entry.Inputs.Contains)
        && entry.Outputs.All(file => File.Exists(Path.Combine(packagedFolder, file)))
        && entry.Stamp == Stamp(builder, entry.Inputs);

    private static void Build(Builder builder, Work work)
    {
        try
        {
            builder.Build(work);
        }
        catch (Exception failure)
        {
            work.Report(work.Sources[0], 1, $"{builder.GetType().Name} failed: {failure.Message}");
        }
    }

    private string Stamp(Builder builder, IEnumerable<string> inputs)
    {
        IEnumerable<string> all = inputs.Select(input => input + _digests.GetOrAdd(Path.Combine(sourceFolder, input), DigestOf));
        // The code of a builder lies in the folder that its namespace is named after.
        string code = Path.Combine(Project.Root, "tools", "Content", builder.GetType().Namespace!.Split('.')[^1].ToLowerInvariant());
        if (Directory.Exists(code))
        {
            all = all.Concat(Directory.EnumerateFiles(code, "*.cs").Order(StringComparer.Ordinal).Select(file => _digests.GetOrAdd(file, DigestOf)));
        }
        if (builder.Format is not null)
        {
            all = all.Append(_digests.GetOrAdd(Path.Combine(Project.Root, "src", "Engine", builder.Format), DigestOf));
        }
        return Digest(Encoding.UTF8.GetBytes(string.Join('|', all)));
    }

    private static string DigestOf(string file) => File.Exists(file) ? Digest(File.ReadAllBytes(file)) : "";

    private static string Digest(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}
