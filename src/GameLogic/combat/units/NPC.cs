/*
 * Gives a town figure its own id on awaking and uses it to show the name from start until
 * destruction.
 */
using GameLogic.Screens;

namespace GameLogic.Combat;

/// <summary>Somebody who lives in the town.</summary>
public class NPC : StaticUnit
{
    private string m_unitId = "";

    /// <summary>The key of the name in UiString.</summary>
    public string npcName { get; set; } = "";

    public override string unitId => m_unitId;

    public override void OnAwake() => m_unitId = GuidUtils.CreateNpcID();

    public override void OnStart()
    {
        base.OnStart();
        Transform? head = GetModelSlot(Slot.Head);
        // A figure without a head slot gets no name; Destroy still asks for the removal.
        if (head != null)
        {
            UnitNameManager.Ins.AddNpcName(m_unitId, head.Position, API.Text.GetUIString(npcName));
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        UnitNameManager.Ins.Remove(m_unitId);
    }
}
