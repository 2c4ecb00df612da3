using System.Globalization;

namespace Velmora.Engine;

/// <summary>What the player chose, kept from one start to the next. Each change is on the disk when the call returns.</summary>
public static class Preferences
{
    private static readonly ValueFile s_file = new("preferences.json");

    public static bool Has(string key) => s_file[key] is not null;

    public static int GetInt(string key, int otherwise = 0) =>
        int.TryParse(s_file[key], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public static float GetFloat(string key, float otherwise = 0f) =>
        float.TryParse(s_file[key], NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public static string GetString(string key, string otherwise = "") => s_file[key] ?? otherwise;

    public static void SetInt(string key, int value) => s_file[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetFloat(string key, float value) => s_file[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetString(string key, string value) => s_file[key] = value;

    public static void Delete(string key) => s_file[key] = null;

    public static void DeleteAll() => s_file.Clear();
}
