using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>
/// A modifier: what an assist skill, a piece of equipment or the unit itself changes in a skill's numbers. Each value has a key
/// that says how it works: 1 adds, 3 multiplies, 5 turns one element into another.
/// </summary>
public abstract class ServerBuffInfoBase
{
    /// <summary>Makes one that changes nothing yet.</summary>
    protected ServerBuffInfoBase()
    {
    }

    /// <summary>Draws the values from the ranges of the row.</summary>
    protected ServerBuffInfoBase(SkillBuffInfo buff)
    {
        Copy(ItemRolls.Modifier(buff, Chance.Source));
    }

    protected ServerBuffInfoBase(ProtoBuffInfo record)
    {
        Copy(record);
        uniqueId = record.UniqueId;
    }

    /// <summary>Tells modifiers apart.</summary>
    public long uniqueId { get; } = GuidUtils.GetID();

    /// <summary>The chance, up to 1, that whom the skill hits gets the <see cref="extraEffect"/>.</summary>
    public float extraEffectRatio { get; private set; }

    /// <summary>A buff, or empty.</summary>
    public string extraEffect { get; private set; } = "";

    public int needMPKey { get; private set; }

    public float needMPVaule { get; private set; }

    public int castTimeKey { get; private set; }

    public int castTimeVaule { get; private set; }

    public int elementTypeKey { get; private set; }

    /// <summary>The element that gives and the one that gets, when one is turned into another.</summary>
    public float[] elementTypeValue { get; private set; } = [];

    public float elementTypeRatio { get; private set; }

    public virtual int coolDownKey { get; private set; }

    public virtual float coolDownVaule { get; private set; }

    /// <summary>Appends all values, as the client reads them.</summary>
    public void WriteStore(VarStore store)
    {
        store.AddInt64(uniqueId)
            .AddInt(needMPKey).AddFloat(needMPVaule)
            .AddInt(castTimeKey).AddInt(castTimeVaule)
            .AddInt(elementTypeKey).AddFloat(elementTypeRatio)
            .AddInt(elementTypeValue.Length);
        foreach (float element in elementTypeValue)
        {
            store.AddFloat(element);
        }
        store.AddInt(coolDownKey).AddFloat(coolDownVaule).AddFloat(extraEffectRatio).AddString(extraEffect);
    }

    private void Copy(ProtoBuffInfo record)
    {
        needMPKey = record.NeedMPKey;
        needMPVaule = record.NeedMPVaule;
        castTimeKey = record.CastTimeKey;
        castTimeVaule = record.CastTimeVaule;
        elementTypeKey = record.ElementTypeKey;
        elementTypeRatio = record.ElementTypeRatio;
        elementTypeValue = [.. record.ElementTypeValues];
        coolDownKey = record.CoolDownKey;
        coolDownVaule = record.CoolDownVaule;
        extraEffectRatio = record.ExtraEffectRatio;
        extraEffect = record.ExtraEffect;
    }
}
