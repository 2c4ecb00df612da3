using System.Xml.Linq;
using Velmora.BasicLib.Assets;
using Velmora.BasicLib.Utils;
using Velmora.Content.Bundles;
using Velmora.Engine;

namespace Velmora.Content.Publish;

/// <summary>The built content as an update brings it: bundles, their manifest and the enciphered list of what lies where.</summary>
public static class Publication
{
    /// <summary>Writes all of it anew.</summary>
    /// <param name="packagedFolder">The built content.</param>
    /// <param name="version">The number by which the list is known.</param>
    /// <param name="target">The folder for the files. What it held is gone.</param>
    public static void Write(string packagedFolder, int version, string target)
    {
        if (Directory.Exists(target))
        {
            Directory.Delete(target, recursive: true);
        }
        IReadOnlyDictionary<string, IReadOnlyList<string>> plan = BundlePlan.Of(packagedFolder);
        BundleWriter.Write(packagedFolder, plan, target);
        XElement list = new("Assets", new XAttribute("Version", version), plan.SelectMany(bundle => bundle.Value.Select(file =>
            new XElement("Assets", new XAttribute("Asset", Bundle.Folder + file), new XAttribute("BName", bundle.Key)))));
        Dictionary<string, string> settings = File.ReadLines(Path.Combine(packagedFolder, "Local/Config/Build.txt"))
            .Select(line => line.Split('=', 2)).ToDictionary(setting => setting[0], setting => setting[1]);
        File.WriteAllText(Path.Combine(target, BundleHelper.s_resConfigName), EncryptUtil.AesStr(list.ToString(), settings["ListKey"], settings["ListVector"]));
    }
}
