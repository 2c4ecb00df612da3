using System.Text;
using System.Text.Json;
using System.Xml.Serialization;

namespace Velmora.BasicLib.Utils;

public static partial class SerializeHelper
{
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    public static bool SerializeJson(string path, object? obj) => WriteJson(path, obj, static text => text);

    /// <summary>Writes the object's text enciphered with <see cref="EncryptUtil.AesStr"/>.</summary>
    public static bool SerializeJson(string path, object? obj, string keyVal, string ivVal) =>
        WriteJson(path, obj, text => EncryptUtil.AesStr(text, keyVal, ivVal));

    /// <summary>Reads an object and closes the stream; the default when there is nothing to read or it is no such object.</summary>
    public static T? DeserializeJson<T>(Stream? stream) => ReadJson<T>(stream, static text => text, isLogged: false);

    public static T? DeserializeJson<T>(Stream? stream, string keyVal, string ivVal) =>
        ReadJson<T>(stream, text => EncryptUtil.UnAesStr(text, keyVal, ivVal), isLogged: false);

    /// <summary>The object in the file; the default when there is no file or it holds no such object.</summary>
    public static T? DeserializeJson<T>(string path) => ReadJson<T>(path, static text => text);

    public static T? DeserializeJson<T>(string path, string keyVal, string ivVal) =>
        ReadJson<T>(path, text => EncryptUtil.UnAesStr(text, keyVal, ivVal));

    /// <summary>Writes the object's public values as XML. Failures reach the caller.</summary>
    public static bool SerializeXML(string path, object? obj)
    {
        lock (s_object)
        {
            if (string.IsNullOrEmpty(path) || obj is null)
            {
                return false;
            }
            using MemoryStream text = new();
            new XmlSerializer(obj.GetType()).Serialize(text, obj);
            SafeFile.Write(path, text.ToArray());
            return true;
        }
    }

    /// <summary>The object in the file, which must be there and hold a T.</summary>
    public static T? DeserializeXML<T>(string path)
    {
        lock (s_object)
        {
            if (string.IsNullOrEmpty(path))
            {
                return default;
            }
            using FileStream stream = File.OpenRead(path);
            return (T?)new XmlSerializer(typeof(T)).Deserialize(stream);
        }
    }

    private static bool WriteJson(string path, object? obj, Func<string, string> encipher)
    {
        lock (s_object)
        {
            if (string.IsNullOrEmpty(path) || obj is null)
            {
                return false;
            }
            string text;
            try
            {
                text = encipher(JsonSerializer.Serialize(obj, obj.GetType(), s_json));
            }
            catch (Exception)
            {
                return false;
            }
            SafeFile.Write(path, Encoding.UTF8.GetBytes(text));
            return true;
        }
    }

    private static T? ReadJson<T>(string path, Func<string, string> decipher)
    {
        lock (s_object)
        {
            return File.Exists(path) ? ReadJson<T>(File.OpenRead(path), decipher, isLogged: true) : default;
        }
    }

    private static T? ReadJson<T>(Stream? stream, Func<string, string> decipher, bool isLogged)
    {
        lock (s_object)
        {
            if (stream is null)
            {
                return default;
            }
            try
            {
                using StreamReader reader = new(stream);
                string text = reader.ReadToEnd();
                return text.Length == 0 ? default : JsonSerializer.Deserialize<T>(decipher(text), s_json);
            }
            catch (Exception failure)
            {
                if (isLogged)
                {
                    LogUtils.Error(failure.ToString());
                }
                return default;
            }
        }
    }
}
