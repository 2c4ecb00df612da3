using System.Numerics;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>
/// Draws what differs between two items of one table row. The game server makes the player's items with it and the game its
/// previews, so both obey the same ranges. Any thread may ask, with a random source of its own.
/// </summary>
public static class ItemRolls
{
    /// <summary>A piece of equipment's attributes: each base attribute once, then some of the row's further ones, of which one may come twice.</summary>
    public static ProtoEquipAttrPackInfo Attributes(EquipmentInfo equipment, Random random)
    {
        ProtoEquipAttrPackInfo package = new();
        foreach (string entry in Entries(equipment.baseAttr))
        {
            package.BaseProp.Add(Attribute(entry, random));
        }
        int count = Count(equipment.randCount, random);
        string[] choice = Entries(equipment.randAttr);
        for (int i = 0; i < count && choice.Length > 0; i++)
        {
            package.DynamicProp.Add(Attribute(choice[random.Next(choice.Length)], random));
        }
        return package;
    }

    /// <summary>What an assist skill or a piece of equipment changes in a main skill's numbers. Its unique id is the caller's to give.</summary>
    public static ProtoBuffInfo Modifier(SkillBuffInfo buff, Random random)
    {
        ProtoBuffInfo modifier = new()
        {
            NeedMPKey = buff.needMP.ItemName,
            NeedMPVaule = Draw(buff.needMP.ItemVaule, random),
            CastTimeKey = buff.castTime.ItemName,
            CastTimeVaule = buff.castTime.ItemVaule is [int least, int end, ..] ? Whole(least, end, random) : 0,
            ElementTypeKey = buff.elementType.ItemName,
        };
        if (buff.elementType.ItemVaule is [_, _, _, ..] elements)
        {
            modifier.ElementTypeRatio = Draw(elements, random);
            modifier.ElementTypeValues.Add(elements[2..]);
        }
        modifier.CoolDownKey = buff.coolDown.ItemName;
        modifier.CoolDownVaule = Draw(buff.coolDown.ItemVaule, random);
        modifier.ExtraEffectRatio = Draw(buff.extraRatio, random);
        modifier.ExtraEffect = buff.extraEffect;
        return modifier;
    }

    /// <summary>What an assist skill changes in one parameter of a main skill.</summary>
    public static ProtoSkillCorrInfo Correction(SkillCorrection correction, Random random)
    {
        ProtoSkillCorrInfo result = new() { Key = correction.key, OverlapType = correction.overlapType, ValueType = correction.valueType };
        switch ((ValueTypes)correction.valueType)
        {
            case ValueTypes.FLOAT:
                result.FloatValue = Draw([correction.minValue, correction.maxValue], random);
                break;
            case ValueTypes.INT:
                result.FloatValue = Whole((int)correction.minValue, (int)correction.maxValue, random);
                break;
            case ValueTypes.VECTOR3:
                Vector3 vector = correction.vecValue;
                (result.X, result.Y, result.Z) = (vector.X, vector.Y, vector.Z);
                break;
            default:
                result.StrValue = correction.strValue;
                break;
        }
        return result;
    }

    private static string[] Entries(string attributes) => StringUtils.Split(attributes, ';', StringSplitOptions.RemoveEmptyEntries);

    private static ProtoEquipDyProp Attribute(string entry, Random random)
    {
        BaseAttr attribute = BaseAttr.Read(entry);
        return new ProtoEquipDyProp
        {
            Key = attribute.key,
            Value = Whole(attribute.min, attribute.max + 1, random),
            MinValue = attribute.min,
            MaxValue = attribute.max,
        };
    }

    /// <summary>One of the numbers, a heavy one more often. A single one needs no weight; without any weight there are no attributes.</summary>
    private static int Count(II_KeyValue[] counts, Random random)
    {
        if (counts.Length == 0)
        {
            LogUtils.Error("EquipAttrPackInfo RandCount Length is less than 2 !");
            return 0;
        }
        if (counts.Length == 1)
        {
            return counts[0].ItemName;
        }
        int left = Whole(1, counts.Sum(static count => count.ItemVaule) + 1, random);
        foreach (II_KeyValue count in counts)
        {
            left -= count.ItemVaule;
            if (left <= 0 && count.ItemVaule > 0)
            {
                return count.ItemName;
            }
        }
        return 0;
    }

    /// <summary>From least up to, but not including, end; least when there is nothing between them.</summary>
    private static int Whole(int least, int end, Random random) => end <= least ? least : random.Next(least, end);

    /// <summary>A number between the first two, both included, with two decimal places; 0 when there are fewer.</summary>
    private static float Draw(float[] range, Random random) =>
        range is [float low, float high, ..] ? MathUtils.Round(low + (high - low) * (random.Next(0x1000001) / (float)0x1000000), 2) : 0f;
}
