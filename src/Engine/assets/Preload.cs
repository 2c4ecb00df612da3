using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Engine;

/// <summary>
/// Loads the pictures and sounds that a template names before the template itself, so that building it never blocks a frame.
/// It only guesses by the look of the values; whatever it misses is loaded when the template asks for it.
/// </summary>
internal static partial class Preload
{
    /// <summary>All values in the file that look like keys.</summary>
    public static string[] In(AssetFile file) => [.. Key().Matches(Encoding.UTF8.GetString(file.Bytes)).Select(static match => match.Groups[1].Value).Distinct()];

    /// <summary>Calls back once everything that the values name has been loaded.</summary>
    public static void LoadFirst(string[] values, Action then)
    {
        int left = 1;
        foreach (string value in values)
        {
            AssetRequest? request = Resources.Prefetch(value) ?? Resources.Prefetch(SpriteSheet.Folder + value[..value.LastIndexOf('/')]);
            if (request is { IsDone: false })
            {
                left++;
                request.Then(_ => Next());
            }
        }
        Next();

        void Next()
        {
            if (--left == 0)
            {
                then();
            }
        }
    }

    [GeneratedRegex("\"([^\"<>]*/[^\"<>]*)\"")]
    private static partial Regex Key();
}
