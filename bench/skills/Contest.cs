namespace Velmora.Bench;

/// <summary>Finds where each of several choices is the best one, and better than doing without.</summary>
internal sealed class Contest(Choice without, Choice[] choices)
{
    /// <summary>By so much a choice may be behind and still counts as the best, as shares.</summary>
    private const double Close = 0.04, CloseHealth = 0.1;

    /// <summary>Who loses less than this, in percent, need not care about it.</summary>
    private const double Harmless = 25;

    /// <summary>What the choice is best for; nothing when another one is always better.</summary>
    public IEnumerable<string> Strengths(Choice choice)
    {
        for (int i = 0; i < Situation.All.Length; i++)
        {
            (string name, Outcome own, Outcome usual) = (Situation.All[i].Name, choice.Outcomes[i], without.Outcomes[i]);
            if (own.Seconds <= choices.Min(other => other.Outcomes[i].Seconds) * (1 + Close) && own.Seconds < usual.Seconds * (1 - Close))
            {
                yield return $"{name} (quick)";
            }
            if (own.Health <= choices.Min(other => other.Outcomes[i].Health) * (1 + CloseHealth) && own.Health < usual.Health * (1 - CloseHealth) && usual.Health > Harmless)
            {
                yield return $"{name} (safe)";
            }
        }
    }
}
