using System.Xml.Linq;

namespace GameLogic.Data;

// What the announcement board shows.
public static partial class Config
{
    private const string ANNOUNCEMENT_KEY = "AnnouncementKey";

    // Greater than the 0 of a first start, so that the board opens by itself then.
    private static int s_announcementVersion = 10000;

    /// <summary>The notice document as it came.</summary>
    public static string mstrServerNotice { get; private set; } = "";

    /// <summary>The announcements by their index, in the order of the document.</summary>
    public static OrderedDictionary<int, ActivityInfo> AnnouncementDic { get; } = [];

    public static void SetServerNotice(string text)
    {
        string document = $"{strNoticeName}{Language.LanguageVersion}.xml";
        mstrServerNotice = text;
        AnnouncementDic.Clear();
        ConfigDocument.Apply("Config::SetServerNotice", document, () =>
        {
            if (ConfigDocument.ReadFromFirstTag(text, "Object") is not { } root)
            {
                LogUtils.Warning("Config::SetServerNotice data Error!! ", document);
                return;
            }
            if (root.Element("Announcement") is { } first)
            {
                s_announcementVersion = StringUtils.IntParse(first.Text("Version"), 0);
            }
            foreach (XElement notice in root.Elements("Announcement").Elements("Property"))
            {
                ActivityInfo info = new()
                {
                    Index = StringUtils.IntParse(notice.Text("Index"), 0),
                    Name = notice.Text("Name"),
                    Icon = notice.Text("Icon"),
                    IsNew = StringUtils.BoolParse(notice.Text("New"), false),
                    Text = notice.Text("Text"),
                };
                AnnouncementDic.TryAdd(info.Index, info);
            }
        });
    }

    /// <summary>Whether the board should open by itself: once for each new version of the announcements.</summary>
    public static bool IsShowAnnouncement()
    {
        if (Preferences.GetInt(ANNOUNCEMENT_KEY) >= s_announcementVersion)
        {
            return false;
        }
        Preferences.SetInt(ANNOUNCEMENT_KEY, s_announcementVersion);
        return true;
    }

    public static void SetActivityRead(int index)
    {
        if (AnnouncementDic.TryGetValue(index, out ActivityInfo? info))
        {
            info.IsRead = true;
        }
    }

    public class ActivityInfo
    {
        public const int Type_Announcement = 1;

        public int Type { get; set; } = Type_Announcement;

        public int Index { get; set; }

        public string Name { get; set; } = "";

        public string Icon { get; set; } = "";

        /// <summary>Whether the list shows a badge until the player has read it.</summary>
        public bool IsNew { get; set; }

        public string Text { get; set; } = "";

        public bool IsRead { get; set; }

        public bool Select { get; set; }
    }
}
