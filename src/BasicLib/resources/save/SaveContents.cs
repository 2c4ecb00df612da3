using System.Collections.Concurrent;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// The newest content of every save file, kept until it is on the disk. There is only this one, so no job ever replaces it by
/// an older one, and a load gets it even while the disk is full.
/// </summary>
internal static class SaveContents
{
    private static readonly TimeSpan s_shortWait = TimeSpan.FromSeconds(0.1);
    private static readonly ConcurrentDictionary<string, byte[]> s_unwritten = new();

    /// <summary>Takes the content as it is now. Nothing that changes later gets into the file.</summary>
    public static void Take(string path, StorageWarp content) => s_unwritten[path] = SaveWriter.Write(content);

    public static bool IsWritten(string path) => !s_unwritten.ContainsKey(path);

    /// <summary>Brings the newest content to the disk, unless it is there. Failures reach the caller; then it can be tried again.</summary>
    public static void Write(string path)
    {
        lock (SerializeHelper.s_object)
        {
            if (s_unwritten.TryGetValue(path, out byte[]? content))
            {
                SafeFile.Write(path, content);
                // Meanwhile a newer content may have come.
                s_unwritten.TryRemove(new KeyValuePair<string, byte[]>(path, content));
            }
        }
    }

    /// <summary>Tries again what could not be written before. The log has its failure already.</summary>
    public static void WriteLeft()
    {
        foreach (string path in s_unwritten.Keys)
        {
            try
            {
                Write(path);
            }
            catch (Exception)
            {
                // Its turn comes again.
            }
        }
    }

    /// <summary>The newest content, or null when there is no such file. One that cannot be read is moved out of the way of the next save, and the failure reaches the caller.</summary>
    public static object? Read(string path)
    {
        lock (SerializeHelper.s_object)
        {
            if (s_unwritten.TryGetValue(path, out byte[]? content))
            {
                return SerializeHelper.DeserializeBinary(new MemoryStream(content));
            }
            try
            {
                return SerializeHelper.DeserializeBinary(path);
            }
            catch (Exception)
            {
                // Another program may hold the file just now.
                System.Threading.Thread.Sleep(s_shortWait);
            }
            try
            {
                return SerializeHelper.DeserializeBinary(path);
            }
            catch (Exception failure)
            {
                SafeFile.SetAside(path, failure.Message);
                throw;
            }
        }
    }
}
