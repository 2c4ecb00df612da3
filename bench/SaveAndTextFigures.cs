[assembly: SavedTypes(typeof(SerializerDic<long, DayOfWeek>), typeof(DayOfWeek))]

namespace Velmora.Bench;

/// <summary>What it costs to keep the player's things and to look up what he reads.</summary>
internal sealed class SaveAndTextFigures : Figures
{
    private const int Entries = 5_000;
    private const int Words = 20_000;
    private const int Lookups = 100_000;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        Save();
        Filter();
        Texts(host);
    }

    private static void Save()
    {
        SerializerDic<long, DayOfWeek> places = new() { storagePath = "places" };
        for (int i = 0; i < Entries; i++)
        {
            places[i] = DayOfWeek.Friday;
        }
        Print("save of 5,000 entries: the frame's share", Median(20, () =>
        {
            places.SetDataDirty();
            SaveManager.Ins.SaveDirty();
        }));
        Print("save of 5,000 entries: to the disk", Median(20, () =>
        {
            places.SetDataDirty();
            SaveManager.Ins.SaveDirtyMainThread();
        }));
        Print("load of 5,000 entries", Median(20, () => SaveManager.Ins.Load<SerializerDic<long, DayOfWeek>>("places")));
    }

    private static void Filter()
    {
        // As Chinese words are: few characters out of thousands.
        Random random = new(1);
        string[] words = [.. Enumerable.Range(0, Words).Select(_ => Line(random, random.Next(2, 5)))];
        ContentCheck check = new(new WordsLibrary(words));
        string line = Line(random, 60);
        Print("word filter over a chat line, 20,000 words", 1000 * Median(1000, () => check.SensitiveWordsReplace(line, '*')), "us");
        Print("word filter: 20,000 words read", Median(10, () => _ = new WordsLibrary(words)));
    }

    private static string Line(Random random, int length) => string.Concat(Enumerable.Range(0, length).Select(_ => (char)random.Next('\u4e00', '\u5e00')));

    private static void Texts(HeadlessHost host)
    {
        string[] keys = [.. Enumerable.Range(0, 1000).Select(number => $"UI_Panel_Text{number}")];
        Resources.Give("Texts/Ui", new TextAsset(string.Join("\r\n", keys.Select(key => $"{key}=Text"))));
        bool isLoaded = false;
        TextManager.Ins.Init("Texts/Ui", "Texts/Ui", "Texts/Ui", "Texts/Ui", () => isLoaded = true);
        host.RunUntil(() => isLoaded);
        Print("string-table lookup", 1e6 / Lookups * Median(20, () =>
        {
            for (int i = 0; i < Lookups; i++)
            {
                TextManager.Ins.GetUIString(keys[i % keys.Length]);
            }
        }), "ns");
    }
}
