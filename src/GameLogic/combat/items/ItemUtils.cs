using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>What screens and both servers ask about an item when all they know is its table id.</summary>
[NoHotPatch]
public static partial class ItemUtils
{
    /// <summary>The <see cref="ItemType"/> that the id's first letter tells; -1 for any other letter.</summary>
    public static int GetItemType(string itemId)
    {
        if (string.IsNullOrEmpty(itemId))
        {
            LogUtils.Warning("ItemUtils::GetItemType unkown type = ", itemId);
            return (int)ItemType.None;
        }
        return (int)(itemId[0] switch
        {
            'E' => ItemType.Equip,
            'P' => ItemType.Props,
            'S' => ItemType.MainSkill,
            'A' => ItemType.AssistSkill,
            _ => ItemType.None,
        });
    }
}
