using System.Globalization;
using System.Xml.Linq;

namespace Velmora.BasicLib.Download;

/// <summary>A file in the list of installed bundles.</summary>
public sealed record VersionAssetData(string path, long size, string md5)
{
    /// <summary>Whether every file of the list lies where it belongs and is the right one. Without a list the answer is yes.</summary>
    public static bool AreInstalled()
    {
        string list = ProjectPath.GetAssetbundletPath(DownLoadConfig.HOTFIXFILENAME);
        try
        {
            return !File.Exists(list) || Read(File.ReadAllText(list)).AsParallel().All(static file => file.IsInstalled());
        }
        catch (Exception fault)
        {
            LogUtils.Error("CombineLoader::CheckMd5File ", list, ": ", fault.Message);
            return false;
        }
    }

    /// <summary>Reads the list. An exception says what is wrong with it.</summary>
    public static List<VersionAssetData> Read(string text)
    {
        XElement root = ConfigDocument.ReadFromFirstTag(text, "Assets") ?? throw new InvalidDataException("There is no <Assets>.");
        return [.. root.Elements("Bundle").Select(static bundle => new VersionAssetData(bundle.Need("Asset"), long.Parse(bundle.Need("Size"), CultureInfo.InvariantCulture), bundle.Need("Hash")))];
    }

    private bool IsInstalled()
    {
        FileInfo file = new(ProjectPath.GetAssetbundletPath(path));
        bool isRight = file.Exists && file.Length == size && FileUtils.GetMd5(file.FullName) == md5;
        if (!isRight)
        {
            LogUtils.Error("CombineLoader::CheckMd5File ", path, " is missing or damaged.");
        }
        return isRight;
    }
}
