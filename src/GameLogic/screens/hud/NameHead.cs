using System.Numerics;

namespace GameLogic.Screens;

/// <summary>The name of somebody or something in the town.</summary>
public class NameHead : EquipNameHead
{
    public override void Load(string content, Vector3 worldPos) => Load("NameHead", content, worldPos);
}
