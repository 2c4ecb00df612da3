using System.Security.Cryptography;
using System.Text;

namespace Velmora.BasicLib.Utils;

/// <summary>Files and folders on any thread; what fails is logged. Digests are upper-case hexadecimal texts.</summary>
public static class FileUtils
{
    /// <summary>Makes way for a file about to be written: deletes an old one, or makes the folder that will hold it.</summary>
    public static void CreateDirectory(string directory)
    {
        if (File.Exists(directory))
        {
            DeleteAsset(directory);
        }
        else if (Path.GetDirectoryName(directory) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }
    }

    /// <summary>Whether there was such a file and it is gone.</summary>
    public static bool DeleteAsset(string strFilePath)
    {
        try
        {
            bool exists = File.Exists(strFilePath);
            File.Delete(strFilePath);
            return exists;
        }
        catch (Exception failure)
        {
            LogUtils.Error(failure.ToString());
            return false;
        }
    }

    /// <summary>Deletes the folder with all that lies below it.</summary>
    public static void DeleteDirectory(string directory)
    {
        try
        {
            if (Directory.Exists(directory))
            {
                Directory.Delete(directory, recursive: true);
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error(failure.ToString());
        }
    }

    /// <summary>The file's text; empty when there is none or it cannot be read.</summary>
    public static string ReadAllText(string fileName)
    {
        try
        {
            return File.Exists(fileName) ? File.ReadAllText(fileName) : "";
        }
        catch (Exception failure)
        {
            LogUtils.Error("UtilTools:ReadAllText Error : ", failure.ToString());
            return "";
        }
    }

    /// <summary>Copies a file. What was at the destination is gone in any case.</summary>
    public static void CopyFile(string source, string destination, bool overwrite)
    {
        try
        {
            CreateDirectory(destination);
            if (File.Exists(source))
            {
                File.Copy(source, destination, overwrite);
            }
            else
            {
                LogUtils.Error("UtilTools::CopyFile => file not found. source = ", source);
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("CopyFile: exception => ", failure.Message);
        }
    }

    public static byte[] GetMd5Bytes(byte[] bytes) => MD5.HashData(bytes);

    public static string GetMd5(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    /// <summary>The digest of what is left of the stream; empty when it cannot be read.</summary>
    public static string GetMd5(Stream file)
    {
        try
        {
            return Convert.ToHexString(MD5.HashData(file));
        }
        catch (Exception)
        {
            return "";
        }
    }

    /// <summary>The digest of a file, which should be there; empty when it cannot be read.</summary>
    public static string GetMd5(string directory)
    {
        try
        {
            using FileStream file = File.OpenRead(directory);
            return GetMd5(file);
        }
        catch (Exception failure)
        {
            LogUtils.Error("UtilTools::GetMd5 directory =>", directory, " exception = ", failure.Message);
            return "";
        }
    }

    /// <summary>The digest of a file that may be missing: then it is empty.</summary>
    public static string GetMd5Exists(string path)
    {
        if (!File.Exists(path))
        {
            return "";
        }
        using FileStream file = File.OpenRead(path);
        return GetMd5(file);
    }

    /// <summary>The name of a save file. Bytes below 16 have a single digit, and stored files are found only by exactly this form.</summary>
    public static string GetStringMd5(string strValue) =>
        string.Concat(MD5.HashData(Encoding.UTF8.GetBytes(strValue)).Select(static part => part.ToString("X")));
}
