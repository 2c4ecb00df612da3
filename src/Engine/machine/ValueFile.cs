using System.Text.Encodings.Web;
using System.Text.Json;

namespace Velmora.Engine;

/// <summary>
/// Texts by name in one file of the game's folder, written anew at each change. A damaged file is set aside, and the
/// game goes on without it. Any thread may call.
/// </summary>
/// <param name="name">The name of the file.</param>
/// <param name="seal">Applied to the bytes before they are written, such as encryption.</param>
/// <param name="open">The reverse of <paramref name="seal"/>.</param>
internal sealed class ValueFile(string name, Func<byte[], byte[]>? seal = null, Func<byte[], byte[]>? open = null)
{
    private static readonly JsonSerializerOptions s_readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Lock _lock = new();
    private SortedDictionary<string, string>? _values;

    private string Path => $"{Folders.Persistent}/{name}";

    private SortedDictionary<string, string> Values => _values ??= Read();

    /// <summary>The text of that name, or null. Setting null removes it.</summary>
    public string? this[string key]
    {
        get
        {
            lock (_lock)
            {
                return Values.GetValueOrDefault(key);
            }
        }
        set
        {
            lock (_lock)
            {
                if (Values.GetValueOrDefault(key) == value)
                {
                    return;
                }
                if (value is null)
                {
                    Values.Remove(key);
                }
                else
                {
                    Values[key] = value;
                }
                Write();
            }
        }
    }

    public void Clear()
    {
        lock (_lock)
        {
            Values.Clear();
            Write();
        }
    }

    private SortedDictionary<string, string> Read()
    {
        if (File.Exists(Path))
        {
            try
            {
                byte[] bytes = File.ReadAllBytes(Path);
                return new(JsonSerializer.Deserialize<Dictionary<string, string>>(open is null ? bytes : open(bytes))!, StringComparer.Ordinal);
            }
            catch (Exception fault)
            {
                SafeFile.SetAside(Path, fault.Message);
            }
        }
        return new(StringComparer.Ordinal);
    }

    private void Write()
    {
        try
        {
            byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(_values, s_readable);
            SafeFile.Write(Path, seal is null ? bytes : seal(bytes));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The values stay in memory, and the next change tries again.
            Log.Error($"'{Path}' cannot be written: {fault.Message}");
        }
    }
}
