namespace GameLogic.Screens;

/// <summary>Gives a thing of the town a name, which is seen when the hero comes near.</summary>
public class StaticName : Component
{
    private readonly string m_uniqueId = GuidUtils.CreateNpcID();

    /// <summary>The key of the name in UiString.</summary>
    public string npcName { get; set; } = "";

    protected override void Start() => UnitNameManager.Ins.AddNpcName(m_uniqueId, Transform.Position, API.Text.GetUIString(npcName));

    protected override void OnDestroy() => UnitNameManager.Ins.Remove(m_uniqueId);
}
