namespace GameLogic.Server;

/// <summary>The kinds of buffs, as the table Buff names them. Those without a class of their own are plain <see cref="ServerNormalBuff"/>s.</summary>
public enum ServerBuffType
{
    Normal,
    Overlay,
    Debuff,

    /// <summary>Takes control away from a unit, as a stun does.</summary>
    Control,

    Resore,
    BeControl,
    BeInjuredCrit,
    BeInjuredEvd,
    BeInjuredHpLess,
    GetHurt,
    MakeCrit,
    HurtAddBuff,
    Undead,
    BlockDmg,
    Invincible,
    Thorny,
    Vampire,
    ManaRegen,
    HitBack,
    EquipBuff,
    PartnerBuff,
    Kill_Prop_Add,
    Hurt_Prop_Add,
}

/// <summary>Says which kind of buff a class is.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ServerBuffTypeAttribute(ServerBuffType buffType, Type type) : System.Attribute
{
    public ServerBuffType buffType { get; } = buffType;

    public Type type { get; } = type;
}
