namespace GameLogic.Combat;

/// <summary>Somebody who lives in the town.</summary>
public class NPC : StaticUnit
{
    private string m_unitId = "";

    /// <summary>The key of the name in UiString.</summary>
    public string npcName { get; set; } = "";

    public override string unitId => m_unitId;

    public override void OnAwake() => m_unitId = GuidUtils.CreateNpcID();
}
