namespace GameLogic.Server;

/// <summary>How much an attack does.</summary>
public static class ServerCalculationUtils
{
    /// <summary>The damage is multiplied by this once for each whole multiple of the attack in the defence.</summary>
    private const float DEFENSE_FACTOR = 0.33f;

    /// <summary>By how much the same attack may do more or less, as a share.</summary>
    public static float atkRng = 0.1f;

    /// <summary>What the segment of a skill does. Every critical hit is <see cref="AtkType.CritDead"/> here; whether it kills is found out later.</summary>
    public static ServerCalResult SkillInjured(ServerProp attack, ServerProp defense, ServerUsedSkill usedSkill, int segment)
    {
        float[] intensities = usedSkill.skillInfo.skillIntensity;
        // A segment without an intensity of its own has that of the last one.
        float intensity = intensities.Length == 0 ? 0f : intensities[Math.Clamp(segment, 1, intensities.Length) - 1];
        return DmgCal(attack, defense, intensity, usedSkill.serverSkillProp.elementType);
    }

    /// <param name="elements">The shares of physical, fire, ice, thunder and chaos damage.</param>
    public static ServerCalResult DmgCal(ServerProp attack, ServerProp defense, float intensity, float[] elements)
    {
        ServerCalResult result = ServerCalResult.Get();
        result.attack = attack;
        result.defense = defense;
        if (!IsHit(attack[Stat.HitValue], defense[Stat.EvdValue], attack.level))
        {
            result.type = AtkType.Miss;
            return result;
        }
        float damage = SumDmg(attack, defense, BaseDmg(attack.attackValue, defense.defenseValue), intensity, elements);
        damage *= MathF.Max(((float)attack[Stat.DmgAddPct] + 100f - defense[Stat.DmgRedPct]) / 100f, API.Config!.MaxDmgRed);
        if (IsCrit(attack[Stat.CrtRate], defense[Stat.BeCrtRedRate]))
        {
            result.type = AtkType.CritDead;
            damage *= 1f + MathF.Max((attack[Stat.CrtDmgRate] - defense[Stat.BeCrtDmgRedRate]) / 100f, 0f);
        }
        result.hurtValue = int.CreateSaturating(damage);
        return result;
    }

    /// <summary>Draws whether an attack hits. Evasion above the hit value counts less against a higher level.</summary>
    public static bool IsHit(int hit, int evd, int level)
    {
        float damping = 1f + API.Config!.HitParm2 * (level - 1);
        float chance = API.Config.HitParm1 * hit / (Math.Max(evd - hit, 0) / damping + (hit + evd));
        // Without any hit value or evasion it is no number, which counts as 0.
        return Chance.Range(0, 1000) < int.CreateSaturating(chance * 1000f);
    }

    /// <summary>Draws whether a hit is critical.</summary>
    public static bool IsCrit(int crtRate, int beCrtRedRate) => Chance.Range(0, 100) < crtRate - beCrtRedRate;

    /// <summary>The share of an element's damage that gets through, from 0 for physical to 4 for chaos damage.</summary>
    public static float ElementRatio(ServerProp attack, ServerProp defense, int element) =>
        Math.Max(attack[Stat.PhyDmgPct + element] - defense[Stat.PhyDmgRedPct + element] + 100, API.Config!.ElementMaxResist) / 100f;

    private static float BaseDmg(int attack, int defense)
    {
        // Whole steps: a defence below the attack does nothing.
        float factor = attack < 1 ? 1f : MathF.Pow(DEFENSE_FACTOR, defense / attack);
        return 1f + (1f + Chance.Range(-atkRng, atkRng)) * (factor * attack);
    }

    private static float SumDmg(ServerProp attack, ServerProp defense, float damage, float intensity, float[] elements)
    {
        const int elementCount = 5;
        float sum = 0f;
        for (int i = 0; i < Math.Min(elements.Length, elementCount); i++)
        {
            sum += elements[i] * intensity * damage * ElementRatio(attack, defense, i);
        }
        return sum;
    }
}
