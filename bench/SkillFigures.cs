using System.Diagnostics;
using System.Globalization;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Server;

namespace Velmora.Bench;

/// <summary>
/// Lets a hero of a middle level fight in typical situations, with each main skill as his choice, and then with each assist skill that
/// fits into it. Tells what each of them is best for, and which are for nobody. "--skills main" leaves the assist skills out.
/// </summary>
internal static class SkillFigures
{
    private const string Order = "--skills", OnlyMain = "main";
    private const int NameWidth = 14, CellWidth = 13;

    /// <summary>Whether this was asked for.</summary>
    public static bool Ran(string[] arguments)
    {
        if (arguments is not [Order, .. string[] wanted])
        {
            return false;
        }
        if (Choice.Fought(wanted))
        {
            return true;
        }
        long start = Stopwatch.GetTimestamp();
        (Choice[] mains, Choice[] assists) = ReadShops();
        Choice none = new("");
        Choice.Fight([none, .. mains, .. wanted.Contains(OnlyMain) ? [] : assists], Order);

        Figures.Paper.WriteLine("seconds until all are dead / health lost in percent / mana used");
        Write([none, .. mains]);
        Contest contest = new(none, mains);
        foreach (Choice main in mains)
        {
            Judge(main.Name, contest.Strengths(main));
        }
        if (!wanted.Contains(OnlyMain))
        {
            ILookup<string, string> strengths = mains.SelectMany(main => JudgeInside(main, [.. assists.Where(assist => assist.Skill == main.Skill)])).ToLookup(static found => found.Assist, static found => found.Strength);
            Figures.Paper.WriteLine();
            foreach (string assist in assists.Select(static assist => assist.Name).Distinct())
            {
                Judge(assist, strengths[assist]);
            }
        }
        Figures.Paper.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Stopwatch.GetElapsedTime(start).TotalMinutes:F1} minutes"));
        return true;

        IEnumerable<(string Assist, string Strength)> JudgeInside(Choice main, Choice[] inlaid)
        {
            Write([main, .. inlaid]);
            Contest contest = new(main, inlaid);
            return from assist in inlaid from strength in contest.Strengths(assist) select (assist.Name, $"{main.Name} {strength}");
        }

        void Write(Choice[] choices)
        {
            Figures.Paper.WriteLine();
            Figures.Paper.WriteLine("".PadRight(NameWidth) + string.Concat(Situation.All.Select(static situation => situation.Name.PadLeft(CellWidth))));
            foreach (Choice choice in choices)
            {
                Figures.Paper.WriteLine(choice.Name.PadRight(NameWidth) + string.Concat(choice.Outcomes.Select(static outcome =>
                    string.Create(CultureInfo.InvariantCulture, $"{outcome.Seconds:F0}/{outcome.Health:F0}/{outcome.Mana:F0}").PadLeft(CellWidth))));
            }
        }

        void Judge(string name, IEnumerable<string> strengths) =>
            Figures.Paper.WriteLine(strengths.Any() ? $"{name}: {string.Join(", ", strengths)}" : $"{name} is the best choice for nobody.");
    }

    /// <summary>The skills that the shops sell: the main ones, and each together with what fits into it.</summary>
    private static (Choice[] Mains, Choice[] Assists) ReadShops()
    {
        using HeadlessHost host = new();
        _ = new Fight();
        SItemStoreSerializer store = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        ServerMainSkillItem[] mains = [.. store.GetMainStoreInfos().Select(static offer => ServerItemManager.Ins.CreateMainSkillItem(offer.skillItemID)!)];
        ServerAssistSkillItem[] assists = [.. store.GetAssistStoreInfos().Select(static offer => ServerItemManager.Ins.CreateAssistSkillItem(offer.skillItemID)!)];
        return ([.. mains.Select(static main => new Choice(main.itemId))],
            [.. from main in mains from assist in assists where main.CompareTag(assist.assistskillInfo.effectTag) select new Choice(main.itemId, assist.itemId)]);
    }
}
