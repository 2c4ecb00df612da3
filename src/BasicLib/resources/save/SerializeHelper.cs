namespace Velmora.BasicLib.Utils;

/// <summary>Writes objects to files and reads them back, one file at a time in the whole process. A file that is written keeps its old content until the new one is complete.</summary>
public static partial class SerializeHelper
{
    internal static readonly Lock s_object = new();

    /// <summary>Writes an object of a type that save files may hold. Failures reach the caller.</summary>
    public static bool SerializeBinary(string path, object? obj)
    {
        lock (s_object)
        {
            if (string.IsNullOrEmpty(path) || obj is null)
            {
                return false;
            }
            SafeFile.Write(path, SaveWriter.Write(obj));
            return true;
        }
    }

    /// <summary>What <see cref="SerializeBinary"/> wrote, or null when there is no such file. Failures reach the caller.</summary>
    public static object? DeserializeBinary(string path)
    {
        lock (s_object)
        {
            if (!File.Exists(path))
            {
                return null;
            }
            using FileStream stream = File.OpenRead(path);
            return SaveReader.Read(stream);
        }
    }

    /// <summary>Reads an object and closes the stream; null when that fails.</summary>
    public static object? DeserializeBinary(Stream? stream)
    {
        lock (s_object)
        {
            using (stream)
            {
                try
                {
                    return stream is null ? null : SaveReader.Read(stream);
                }
                catch (Exception failure)
                {
                    LogUtils.Error(failure.ToString());
                    return null;
                }
            }
        }
    }
}
