using System.Diagnostics.CodeAnalysis;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>Makes all items: those that the game server sends, and those that only this game knows.</summary>
public partial class ServerItemManager : Singler<ServerItemManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    /// <summary>Appends new items with the package's content. They are placed nowhere.</summary>
    public void ResolvePackage(ProtoPropsPackage? package, List<ServerItemInfo> items)
    {
        if (package is not null)
        {
            items.AddRange(package.Equips.Select(CreateEquip));
            items.AddRange(package.Props.Select(CreateProps));
            items.AddRange(package.MainSkills.Select(CreateMainSkill));
            items.AddRange(package.AssistSkills.Select(CreateAssistSkill));
        }
    }

    public ServerPropsInfo CreateProps(ProtoPropsInfo record) => Load(new ServerPropsInfo(record));

    public ServerEquip CreateEquip(ProtoEquipInfo record) => Load(new ServerEquip(record));

    public ServerAssistSkillItem CreateAssistSkill(ProtoAssistSkillItem record) => Load(new ServerAssistSkillItem(record));

    public ServerMainSkillItem CreateMainSkill(ProtoMainSkillItem record) => Load(new ServerMainSkillItem(record));

    /// <summary>An item to look at, which nobody owns; false when the tables have none with this id.</summary>
    public bool CreateClientItem(string itemId, [NotNullWhen(true)] out ServerItemInfo? item)
    {
        item = (ItemType)ItemUtils.GetItemType(itemId) switch
        {
            ItemType.Equip => CreateEquip(itemId),
            ItemType.Props => CreateProp(itemId),
            ItemType.MainSkill => CreateMainSkillItem(itemId),
            ItemType.AssistSkill => CreateAssistSkillItem(itemId),
            _ => null,
        };
        return item is not null;
    }

    public ServerEquip? CreateEquip(string equipId) => new ServerEquip() is var equip && equip.Create(equipId) ? equip : null;

    public ServerPropsInfo? CreateProp(string propsId) => new ServerPropsInfo() is var props && props.Create(propsId) ? props : null;

    public ServerMainSkillItem? CreateMainSkillItem(string skillItemId) => Create(new ServerMainSkillItem(), skillItemId, "ServerItemManager::CreateMainSkillItem failed , skillItemId = ");

    public ServerAssistSkillItem? CreateAssistSkillItem(string skillItemId) => Create(new ServerAssistSkillItem(), skillItemId, "ServerItemManager::CreateAssistSkillItem failed , skillItemId = ");

    /// <summary>A skill that nobody owns, like a monster's attack or that of a weapon.</summary>
    public ServerMainSkillItem? CreateHiddenSkillItem(string skillItemId)
    {
        ServerMainSkillItem? item = Create(new ServerMainSkillItem(), skillItemId, "ServerItemManager::CreateTempSkillItem  failed , skillItemId = ");
        if (item is not null && item.skillType != SkillItemType.None)
        {
            LogUtils.Warning("ServerItemManager::CreateTempSkillItem skillItemId not specified type = ", StringUtils.ToStringNonAlloc((int)item.skillType));
            return null;
        }
        ServerLocatManager.Ins.SetTemp(item, LocatType.HiddenProps);
        return item;
    }

    private static T Load<T>(T item) where T : ServerItemInfo
    {
        item.Load();
        return item;
    }

    private static T? Create<T>(T item, string skillItemId, string warning) where T : ServerSkillItemBase
    {
        if (item.Create(skillItemId))
        {
            return item;
        }
        LogUtils.Warning(warning, skillItemId);
        return null;
    }
}
