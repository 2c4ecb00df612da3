using GameLogic.Client.Messages;
using GameLogic.Server;
using Google.Protobuf;

namespace Velmora.Backend;

/// <summary>An item as it is sent and kept. Its record is one of the four that a package holds.</summary>
internal sealed record Item(long Id, string Name, ItemType Type, IMessage Record)
{
    public static Item Read(long id, string name, ItemType type, byte[] record) => new(id, name, type, type switch
    {
        ItemType.Equip => ProtoEquipInfo.Parser.ParseFrom(record),
        ItemType.MainSkill => ProtoMainSkillItem.Parser.ParseFrom(record),
        ItemType.AssistSkill => ProtoAssistSkillItem.Parser.ParseFrom(record),
        _ => ProtoPropsInfo.Parser.ParseFrom(record),
    });

    public static ProtoPropsPackage Pack(IEnumerable<Item> items)
    {
        ProtoPropsPackage package = new();
        foreach (Item item in items)
        {
            switch (item.Record)
            {
                case ProtoEquipInfo equipment:
                    package.Equips.Add(equipment);
                    break;
                case ProtoMainSkillItem skill:
                    package.MainSkills.Add(skill);
                    break;
                case ProtoAssistSkillItem skill:
                    package.AssistSkills.Add(skill);
                    break;
                case ProtoPropsInfo props:
                    package.Props.Add(props);
                    break;
            }
        }
        return package;
    }
}
