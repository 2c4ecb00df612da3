namespace GameLogic.Server;

/// <summary>Draws which buffs a skill gives to a unit.</summary>
public static class ServerFragmentUtils
{
    /// <summary>Gives the buff of the present segment, if it has one.</summary>
    /// <param name="segment">Counted from 1.</param>
    public static void AddBuff(ServerProp? target, string[]? effects, float ratio, int segment, string attackUid)
    {
        if (effects is not null && segment >= 1 && segment <= effects.Length)
        {
            Draw(target, effects[segment - 1], ratio, attackUid);
        }
    }

    /// <summary>Gives each of the buffs by its own chance, whatever the segment; those without a chance never come.</summary>
    public static void AddAssistBuff(ServerProp? target, List<string> effects, List<float> ratios, int segment, string attackUid)
    {
        for (int i = 0; i < effects.Count && i < ratios.Count; i++)
        {
            Draw(target, effects[i], ratios[i], attackUid);
        }
    }

    private static void Draw(ServerProp? target, string effect, float ratio, string attackUid)
    {
        // A unit may die of the buff before.
        if (target is { isRecycle: false } && Chance.Range(0f, 1f) <= ratio && ServerBuffFactory.Ins.Get(effect, attackUid) is { } buff)
        {
            target.AddBuff(buff);
            target.TriggerAddBuff(buff);
            ServerBuffFactory.Ins.RecycleRefused(buff);
        }
    }
}
