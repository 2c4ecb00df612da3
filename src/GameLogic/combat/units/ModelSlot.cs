namespace GameLogic.Combat;

/// <summary>Says which place of the figure this object is.</summary>
public class ModelSlot : Component
{
    public Slot slot { get; set; }
}
