namespace Velmora.Content.Balance;

/// <summary>The numbers of content/balance/Numbers.csv, where stands what each one means, and the formulas that use them.</summary>
internal sealed class Numbers
{
    public float HeroHealth { get; init; }

    public float HeroMana { get; init; }

    public float HeroAttack { get; init; }

    public float HeroDefence { get; init; }

    public float HeroHit { get; init; }

    public float HeroEvasion { get; init; }

    public float HeroHealing { get; init; }

    public float HeroManaGain { get; init; }

    public float HeroGrowth { get; init; }

    public int HeroLevels { get; init; }

    public float GearHealth { get; init; }

    public float GearMana { get; init; }

    public float GearAttack { get; init; }

    public float GearHit { get; init; }

    public float GearEvasion { get; init; }

    public float GearGrowth { get; init; }

    public float GearSpread { get; init; }

    public float AttributeGrowth { get; init; }

    public float Blows { get; init; }

    public float Strokes { get; init; }

    public float ExtraHealth { get; init; }

    public float ExtraAttack { get; init; }

    public float Guard { get; init; }

    public float Armour { get; init; }

    public float Aim { get; init; }

    public float Dodge { get; init; }

    public float Gold { get; init; }

    public float Exp { get; init; }

    public float WorthGrowth { get; init; }

    public float ExpGrowth { get; init; }

    public float Kills { get; init; }

    public float EarlyKills { get; init; }

    public float AwayLevels { get; init; }

    public int PieceChance { get; init; }

    /// <summary>What a hero of this level has on his own.</summary>
    public float HeroValue(float first, int level) => Grow(first, HeroGrowth, level);

    /// <summary>What all equipment of this level adds together: as much as the hero's own growth leaves to it.</summary>
    public float GearValue(float hero, float gear, int level) => Fitted(hero, gear, level) - HeroValue(hero, level);

    /// <summary>The armour that leaves the weaker ones of monsters with this attack a third of their damage.</summary>
    public float GearDefence(float attack, int level) => Math.Max(1f, Guard * attack - HeroValue(HeroDefence, level));

    public float MonsterHealth(int level) => Grow(Blows, ExtraHealth, level) * Fitted(HeroAttack, GearAttack, level);

    public float MonsterAttack(int level) => Grow(Fitted(HeroHealth, GearHealth, level) / Strokes, ExtraAttack, level);

    public float MonsterDefence(int level) => Armour * Fitted(HeroAttack, GearAttack, level);

    public float MonsterHit(int level) => Aim * Fitted(HeroEvasion, GearEvasion, level);

    public float MonsterEvasion(int level) => Dodge * Fitted(HeroHit, GearHit, level);

    public float MonsterGold(int level) => Grow(Gold, WorthGrowth, level);

    public float MonsterExp(int level) => Grow(Exp, ExpGrowth, level);

    /// <summary>What a whole level brings.</summary>
    public float LevelGold(int level) => Kills * MonsterGold(level);

    /// <summary>The experience that leads from this level of the hero to the next one. The first ones come quickly.</summary>
    public float NeedExp(int level) => MonsterExp(level) * Kills * level / (level + EarlyKills);

    /// <summary>A hero with equipment of his own level.</summary>
    private float Fitted(float hero, float gear, int level) => Grow(hero + gear, GearGrowth, level);

    private static float Grow(float first, float percent, int level) => first * MathF.Pow(1f + percent / 100f, level - 1);
}
