using System.Numerics;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>What an assist skill changes in one parameter of its main skill. The server only keeps it; the client applies it.</summary>
public class ServerSkillCorrInfo(ProtoSkillCorrInfo record)
{
    /// <summary>Draws the value from the range of the cell.</summary>
    public ServerSkillCorrInfo(SkillCorrection correction) : this(ItemRolls.Correction(correction, Chance.Source))
    {
    }

    public string key => record.Key;

    /// <summary>How several corrections of one parameter work together.</summary>
    public int overlapType => record.OverlapType;

    /// <summary>One of <see cref="ValueTypes"/>; it says which of the three values counts.</summary>
    public int valueType => record.ValueType;

    public float floatValue => record.FloatValue;

    public string strValue => record.StrValue;

    public Vector3 vecValue => new(record.X, record.Y, record.Z);

    /// <summary>Appends all values, as the client reads them.</summary>
    public void WriteStore(VarStore store) =>
        store.AddString(key).AddInt(overlapType).AddInt(valueType).AddFloat(floatValue).AddString(strValue).AddVector3(vecValue);
}
