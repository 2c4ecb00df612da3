namespace GameLogic.Server;

/// <summary>The kinds of item. The first letter of an item's table id tells the same, see <see cref="Combat.ItemUtils.GetItemType"/>.</summary>
public enum ItemType
{
    None = -1,
    Equip,
    Props,
    MainSkill,
    AssistSkill,
}

/// <summary>Where an item is.</summary>
public enum LocatType
{
    None,

    /// <summary>Worn, in a skill slot or inlaid in a main skill.</summary>
    Use,
    Bag,

    /// <summary>On its way out of the bag.</summary>
    OutBag,

    /// <summary>Just taken off.</summary>
    UnUse,

    /// <summary>A skill that nobody owns, like a monster's attack.</summary>
    HiddenProps,
}
