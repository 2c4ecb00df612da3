using System.Text;
using System.Text.RegularExpressions;

namespace GameLogic.Screens;

/// <summary>What players write, as a rich text. Only links to equipment are markup; nobody writes in colours or hides where a link leads.</summary>
public static partial class ChatMarkup
{
    /// <summary>The text in one piece: who writes cannot make a line higher than its words are.</summary>
    public static string Read(string content)
    {
        string line = content.ReplaceLineEndings(" ");
        StringBuilder text = new();
        int end = 0;
        foreach (Match link in EquipLink().Matches(line))
        {
            text.Append(RichText.Escape(line[end..link.Index])).Append(link.Value);
            end = link.Index + link.Length;
        }
        return text.Append(RichText.Escape(line[end..])).ToString();
    }

    /// <summary>Exactly what sharing writes: the owner, the equipment, and its name.</summary>
    [GeneratedRegex(@"<link=[0-9]{1,19},[0-9]{1,19}><b><u>\[[^<]*\]</u></b></link>", RegexOptions.CultureInvariant)]
    private static partial Regex EquipLink();
}
