namespace Velmora.Bench;

/// <summary>How a choice does in each of the situations.</summary>
/// <param name="Skill">The main skill; null for a hero who has none.</param>
/// <param name="Assist">What is inlaid into it.</param>
internal sealed record Choice(string? Skill, string? Assist = null)
{
    private const int Fights = 10;

    /// <summary>The average of several fights, in the order of <see cref="Situation.All"/>.</summary>
    public Outcome[] Outcomes { get; private set; } = [];

    /// <summary>The item's id without what tells its kind.</summary>
    public string Name => Assist?.Split('_')[1]["Ast".Length..] ?? Skill?.Split('_')[1] ?? "none";

    public void Fight() => Outcomes = [.. Situation.All.Select(situation => Average([.. Enumerable.Range(1, Fights).Select(seed => Fight(situation, seed))]))];

    private Outcome Fight(Situation situation, int seed)
    {
        using Duel duel = new(situation, seed, Skill, Assist is null ? [] : [Assist]);
        return duel.Run();
    }

    private static Outcome Average(Outcome[] fights) =>
        new(fights.Average(static fight => fight.Seconds), fights.Average(static fight => fight.Health), fights.Average(static fight => fight.Mana));
}

/// <summary>Finds where each of several choices is the best one.</summary>
internal sealed class Contest(Choice[] choices)
{
    /// <summary>By so much a choice may be behind and still counts as the best, as shares.</summary>
    private const double Close = 0.04, CloseHealth = 0.1;

    /// <summary>Who loses less than this, in percent, need not care how he could lose less.</summary>
    private const double Harmless = 25;

    /// <summary>What the choice is best for; nothing when another one is always better.</summary>
    public IEnumerable<string> Strengths(Choice choice)
    {
        for (int i = 0; i < Situation.All.Length; i++)
        {
            (string name, Outcome own) = (Situation.All[i].Name, choice.Outcomes[i]);
            IEnumerable<Outcome> all = choices.Select(other => other.Outcomes[i]);
            if (own.Seconds <= all.Min(static outcome => outcome.Seconds) * (1 + Close))
            {
                yield return $"{name} (quick)";
            }
            if (all.Max(static outcome => outcome.Health) > Harmless && own.Health <= all.Min(static outcome => outcome.Health) * (1 + CloseHealth))
            {
                yield return $"{name} (safe)";
            }
        }
    }
}
