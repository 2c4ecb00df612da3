using System.Diagnostics;
using System.Globalization;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.Bench;

/// <summary>A main skill, perhaps with an assist skill, and how it does in each of the situations.</summary>
/// <param name="Skill">The item; empty for a hero who has none.</param>
/// <param name="Assist">What is inlaid into it; empty for nothing.</param>
internal sealed record Choice(string Skill, string Assist = "")
{
    private const string Order = "fight";
    private const int Fights = 6;

    /// <summary>The averages of several fights, in the order of <see cref="Situation.All"/>.</summary>
    public Outcome[] Outcomes { get; private set; } = [];

    /// <summary>The item's id without what tells its kind.</summary>
    public string Name => Assist.Length > 0 ? Assist.Split('_')[1]["Ast".Length..] : Skill.Length > 0 ? Skill.Split('_')[1] : "none";

    /// <summary>Lets all choices fight, each in a process of its own: the game exists once in each.</summary>
    public static void Fight(IEnumerable<Choice> choices, string order) =>
        Parallel.ForEach(choices, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, choice =>
        {
            using Process process = Process.Start(new ProcessStartInfo("dotnet", [typeof(Choice).Assembly.Location, order, Order, choice.Skill, choice.Assist]) { RedirectStandardOutput = true })!;
            string[] lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            choice.Outcomes = [.. lines.Select(static line => line.Split(' ').Select(static number => double.Parse(number, CultureInfo.InvariantCulture)).ToArray()).Select(static numbers => new Outcome(numbers[0], numbers[1], numbers[2]))];
            if (choice.Outcomes.Length != Situation.All.Length)
            {
                throw new InvalidOperationException($"{choice.Name} did not end all fights.");
            }
        });

    /// <summary>The other side: fights, when this process was started for it, and writes a line for each situation.</summary>
    public static bool Fought(string[] arguments)
    {
        if (arguments is not [Order, string skill, string assist])
        {
            return false;
        }
        foreach (Situation situation in Situation.All)
        {
            Outcome[] fights = [.. Enumerable.Range(1, Fights).Select(seed => Fight(situation, seed, skill, assist))];
            Figures.Paper.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{fights.Average(static fight => fight.Seconds)} {fights.Average(static fight => fight.Health)} {fights.Average(static fight => fight.Mana)}"));
        }
        return true;
    }

    private static Outcome Fight(Situation situation, int seed, string skill, string assist)
    {
        using Duel duel = new(situation, seed, skill, assist);
        return duel.Run();
    }
}
