using GameLogic.Client.Messages;
using Google.Protobuf.Collections;

namespace GameLogic.Server;

/// <summary>The attributes that a piece of equipment was given, and what they come to together.</summary>
public class ServerEquipAttrPackInfo : IServerAttrPackInfo
{
    private readonly ProtoEquipAttrPackInfo m_attributes;

    public ServerEquipAttrPackInfo(ProtoEquipAttrPackInfo attributes)
    {
        m_attributes = attributes;
        SetValue(attributes.BaseProp);
        SetValue(attributes.DynamicProp);
    }

    public int ID => 0;

    public string AtrPkgID => "";

    public Numbers<Bonus> bonuses { get; } = new();

    /// <summary>Appends the base attributes and then the further ones, each with the range from which it was drawn.</summary>
    public void WriteStore(VarStore store)
    {
        Write(store, m_attributes.BaseProp);
        Write(store, m_attributes.DynamicProp);
    }

    private static void Write(VarStore store, RepeatedField<ProtoEquipDyProp> attributes)
    {
        store.AddInt(attributes.Count);
        foreach (ProtoEquipDyProp attribute in attributes)
        {
            store.AddString(attribute.Key).AddInt(attribute.Value).AddInt(attribute.MinValue).AddInt(attribute.MaxValue);
        }
    }

    private void SetValue(RepeatedField<ProtoEquipDyProp> attributes)
    {
        foreach (ProtoEquipDyProp attribute in attributes)
        {
            if (ServerPropertyFactory.Ins.GetEquipAttrFieldInfo(attribute.Key) is { } bonus)
            {
                bonuses[bonus] = int.CreateSaturating((long)bonuses[bonus] + attribute.Value);
            }
            else
            {
                LogUtils.Error("EquipAttrPackInfo filed not found => ", attribute.Key);
            }
        }
    }
}
