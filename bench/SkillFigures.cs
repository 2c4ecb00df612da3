using System.Diagnostics;
using System.Globalization;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>
/// Lets a hero of a middle level fight in typical situations, with each main skill as his only one, and then with each assist skill in
/// it. Tells what each of them is the best choice for, and which are for nobody. "--skills main" leaves the assist skills out.
/// </summary>
internal static class SkillFigures
{
    private const string Order = "--skills", OnlyMain = "main";
    private const int NameWidth = 14, CellWidth = 14;

    /// <summary>Whether this was asked for.</summary>
    public static bool Ran(string[] arguments)
    {
        if (arguments is not [Order, .. string[] wanted])
        {
            return false;
        }
        using StreamWriter paper = new(Console.OpenStandardOutput()) { AutoFlush = true };
        Console.SetOut(TextWriter.Null);
        long start = Stopwatch.GetTimestamp();
        (string[] mains, ILookup<string, string> assists) = ReadSkills();

        paper.WriteLine("seconds until all are dead / health lost in percent / mana used");
        paper.WriteLine("".PadRight(NameWidth) + string.Concat(Situation.All.Select(static situation => situation.Name.PadLeft(CellWidth))));
        Choice none = new(null);
        Choice[] choices = [.. mains.Select(static main => new Choice(main))];
        foreach (Choice choice in choices.Prepend(none))
        {
            Play(choice);
        }
        Contest contest = new([none, .. choices]);
        foreach (Choice choice in choices)
        {
            Judge(choice, [.. contest.Strengths(choice)]);
        }
        if (!wanted.Contains(OnlyMain))
        {
            PlayAssists();
        }
        paper.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Stopwatch.GetElapsedTime(start).TotalMinutes:F1} minutes"));
        return true;

        void PlayAssists()
        {
            Dictionary<string, List<string>> strengths = [];
            foreach (Choice bare in choices)
            {
                paper.WriteLine();
                Write(bare);
                Choice[] inlaid = [.. assists[bare.Skill!].Select(assist => new Choice(bare.Skill, assist))];
                Array.ForEach(inlaid, Play);
                Contest contest = new([bare, .. inlaid]);
                foreach (Choice choice in inlaid)
                {
                    if (!strengths.TryGetValue(choice.Name, out List<string>? found))
                    {
                        strengths.Add(choice.Name, found = []);
                    }
                    found.AddRange(contest.Strengths(choice).Select(strength => $"{bare.Name}: {strength}"));
                }
            }
            paper.WriteLine();
            foreach ((string name, List<string> found) in strengths)
            {
                Say(name, found);
            }
        }

        void Play(Choice choice)
        {
            choice.Fight();
            Write(choice);
        }

        void Write(Choice choice) => paper.WriteLine(choice.Name.PadRight(NameWidth) + string.Concat(choice.Outcomes.Select(static outcome =>
            string.Create(CultureInfo.InvariantCulture, $"{outcome.Seconds:F0}/{outcome.Health:F0}/{outcome.Mana:F0}").PadLeft(CellWidth))));

        void Judge(Choice choice, List<string> strengths) => Say(choice.Name, strengths);

        void Say(string name, List<string> strengths) => paper.WriteLine(strengths.Count == 0 ? $"{name} is the best choice for nobody." : $"{name} is best for {string.Join(", ", strengths)}.");
    }

    /// <summary>What the shops sell: the main skills, and for each of them the assist skills that fit.</summary>
    private static (string[] Mains, ILookup<string, string> Assists) ReadSkills()
    {
        using HeadlessHost host = new();
        _ = new Fight();
        SItemStoreSerializer store = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        ServerMainSkillItem[] mains = [.. store.GetMainStoreInfos().Select(static offer => ServerItemManager.Ins.CreateMainSkillItem(offer.skillItemID)!)];
        ServerAssistSkillItem[] assists = [.. store.GetAssistStoreInfos().Select(static offer => ServerItemManager.Ins.CreateAssistSkillItem(offer.skillItemID)!)];
        return ([.. mains.Select(static main => main.itemId)],
            (from main in mains from assist in assists where main.CompareTag(assist.assistskillInfo.effectTag) select (main, assist)).ToLookup(static pair => pair.main.itemId, static pair => pair.assist.itemId));
    }
}
